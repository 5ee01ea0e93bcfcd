using Brimquaver.Framework;
using Brimquaver.Level;

namespace Look;

/// <summary>Every world as a level shows it: its air, its ruins, and something to stand on.</summary>
sealed class Worlds : Gallery
{
    const string Start = "Worlds/";

    public override IEnumerable<string> Names => Packs.Read("worlds/palettes.json").Select(world => Start + world.Key);

    public override void Show(string name)
    {
        string world = name[Start.Length..];
        string folder = world.ToLowerInvariant().Replace('_', '-');
        LevelScene.Open(WorldLook.Load(GameHost.I.Content, world, folder));
        PictureBook pictures = LevelScene.I.Look.Pictures;
        if (pictures.Find($"worlds/{folder}/tiles.svg#big_edge") != null)
        {
            TileRow.AddBig(pictures, folder, new Vector2(-4f, -4f), 13);
        }
        TileRow.AddSmall(pictures, folder, new Vector2(5f, 0f), 5);
        TileRow.AddSmall(pictures, folder, new Vector2(-7f, 2.5f), 7);
        WorldView.Current.MainCamera.HalfHeight = 8f;
    }
}
