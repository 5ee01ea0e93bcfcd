/*
 * Builds a small scene around each effect or composition described by the JSON files in the
 * effects folder beside the program. The static fields depend on their textual order: the files
 * are read first, then indexed by effect, then handed to the preview. A state's name is the folder
 * prefix plus the effect name, and Build strips the prefix to look up the world, view, figures and
 * further effects. PathFollower moves an effect and its rider along the same path, each with its
 * own clock starting at zero, which keeps them together.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Look;

/// <summary>Each effect in context: in a world, among characters, and moving as it does in the game.</summary>
sealed class EffectScene : IStateSet
{
    const string Folder = "Effects/";

    /// <summary>The effect source files by name. The packed content does not record which file an effect came from.</summary>
    static readonly Dictionary<string, JsonObject> _files = ReadFiles();

    /// <summary>
    /// Effect names must be unique across the files, since ToDictionary throws on a duplicate. The
    /// entries of "preview" and "recipes" are not effects of their own and would otherwise become
    /// states.
    /// </summary>
    static readonly Dictionary<string, string> _fileOfEffect = _files
        .Where(file => file.Key is not ("preview" or "recipes"))
        .SelectMany(file => file.Value.Select(effect => (effect.Key, File: file.Key)))
        .ToDictionary(effect => effect.Key, effect => effect.File);

    /// <summary>
    /// A missing preview file throws here, while the static fields are set up, so no state of this
    /// class could be listed.
    /// </summary>
    static readonly EffectPreview _preview = new(_files["preview"], name => _fileOfEffect[name]);

    /// <summary>
    /// Ordinal sorting keeps the order of states the same under any system language.
    /// </summary>
    static IEnumerable<string> Names => _fileOfEffect.Keys
        .Concat(_preview.Compositions)
        .Select(name => Folder + name)
        .Order(StringComparer.Ordinal);

    public IEnumerable<LookState> States => Names.Select(static name => LookState.InNewScene(name, () => Build(name), BestMoment(name)));

    /// <summary>Returns the time in seconds at which the effect is most representative.</summary>
    static float BestMoment(string name)
    {
        return _preview.Number(name[Folder.Length..], "still", 0.12f);
    }

    static void Build(string name)
    {
        name = name[Folder.Length..];
        // An empty world setting falls back to Broken World, while an unknown name makes
        // Enum.Parse throw.
        string world = _preview.Text(name, "world") is { Length: > 0 } key ? key : "BROKEN_WORLD";
        PreviewScene.Open(Enum.Parse<World.Type>(world));
        PreviewScene.AddGround(isBig: true, surface: Vector2.Zero, tiles: 15);
        PreviewScene.AddGround(isBig: false, surface: new Vector2(6.4f, 3.6f), tiles: 3);
        float[] view = _preview.Numbers(name, "view", [-3f, -0.8f, 8f, 5.2f]);
        PreviewScene.LookAt(view[0], view[1], view[2], view[3]);
        // Without a foe AddFigure returns null and the assignment is skipped.
        AddFigure(_preview.Text(name, "foe"))?.LooksLeft = true;
        AddFigure(_preview.Text(name, "hero"));
        if (_preview.Text(name, "rider") is { Length: > 0 } rider)
        {
            AddRider(name, rider.Split(' '));
        }
        AddEffect(name);
        // A missing "with", or one that is not an array, counts as an empty list.
        foreach (JsonNode? other in _preview.Find(name, "with") as JsonArray ?? [])
        {
            AddEffect((string)other!);
        }
    }

    static Dictionary<string, JsonObject> ReadFiles()
    {
        JsonDocumentOptions jsonOptions = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };
        Dictionary<string, JsonObject> files = [];
        foreach (string path in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "effects"), "*.json"))
        {
            // The file name without its extension is the key used above, and a file whose root is
            // not an object throws.
            files.Add(Path.GetFileNameWithoutExtension(path), JsonNode.Parse(File.ReadAllText(path), null, jsonOptions)!.AsObject());
        }
        return files;
    }

    static void AddEffect(string name)
    {
        EffectPlayer effect = new GameObject(name).Add<EffectPlayer>(effect =>
        {
            effect.Effect = _preview.EffectOf(name);
            effect.IsPlayedOnEnable = true;
            float[] target = _preview.Numbers(name, "target", [0f, 1.1f]);
            effect.Target = new GameObject("Target").Transform;
            effect.Target.Position = new Vector2(target[0], target[1]);
            effect.Transform.LocalScale = _preview.ScaleOf(name);
            // Puts the effect at the start of its path at once, because the follower added below
            // places it only from its first frame.
            Move(effect.Transform, name, 0f);
        });
        foreach ((string key, JsonNode? value) in _preview.Find(name, "set") as JsonObject ?? [])
        {
            // Strings are read as colors and other values as numbers, so a Boolean would fail in
            // the cast.
            if (value!.GetValueKind() == JsonValueKind.String)
            {
                effect.Set(key, Color.Parse((string)value!));
            }
            else
            {
                effect.Set(key, (float)value!);
            }
        }
        effect.GameObject.Add<PathFollower>(follower => follower.Effect = name);
    }

    /// <summary>
    /// Position and rotation are worked out from the total time rather than added to the last ones,
    /// so errors do not build up.
    /// </summary>
    static void Move(Transform transform, string name, float time)
    {
        (transform.Position, transform.Rotation) = _preview.PlaceAt(name, time);
    }

    /// <param name="text">"rig animation x y". An animation written as "name+0.3" starts 0.3 seconds in.</param>
    static SkeletonAnimation? AddFigure(string text)
    {
        // Dropping empty entries turns an empty text into no words, which means no figure.
        // Otherwise rig, animation and x are required, and a missing y counts as 0.
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0)
        {
            return null;
        }
        SkeletonAnimation figure = PreviewScene.AddFigure(words[0], "", words[1]);
        figure.Transform.Position = new Vector2(Number(words[2]), words.Length > 3 ? Number(words[3]) : 0f);
        return figure;
    }

    /// <param name="words">The rig, animation, skin and height of a character that moves with the effect.</param>
    static void AddRider(string name, string[] words)
    {
        // A skin of "-" is trimmed to an empty string, so a height can be given without a skin, as
        // in "rig run - 1.2".
        SkeletonAnimation figure = PreviewScene.AddFigure(words[0], words.Length > 2 ? words[2].Trim('-') : "", words[1]);
        GameObject carrier = new("Rider");
        // The follower overwrites its own object's position each frame, so the figure hangs below
        // a carrier to keep its height offset.
        figure.Transform.SetParent(carrier.Transform);
        figure.Transform.LocalPosition = new Vector2(0f, words.Length > 3 ? Number(words[3]) : 0f);
        carrier.Add<PathFollower>(follower => follower.Effect = name);
    }

    static float Number(string text)
    {
        // The invariant culture reads "0.5" the same way on systems that use a decimal comma.
        return float.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <summary>Moves its object along the effect's preview path.</summary>
    sealed class PathFollower : Component
    {
        float _time;

        public string Effect { get; set; } = "";

        protected override void OnFrame()
        {
            _time += Time.Delta;
            Move(Transform, Effect, _time);
        }
    }
}
