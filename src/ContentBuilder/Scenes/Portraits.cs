/*
 * Paints octagonal portrait medals: a dark edge, a golden ring and a sky gradient, with chosen
 * slots of the rig clipped to the face. Paint draws the default skin first, then the rig's skins,
 * and yields a skin's medal only if its hash differs from the default's. Drawing uses a square of
 * 256 units that the canvas scales to pixels. CacheInputs has to cover whatever Paint reads, or a
 * changed source would leave the cache key as it was.
 */
using System.Text.Json.Nodes;
using ContentBuilder.Building;
using ContentBuilder.Drawings;
using ContentBuilder.Figures;
using ContentBuilder.Pages;
using SkiaSharp;

namespace ContentBuilder.Scenes;

/// <summary>
/// Renders a character's portrait medals, one for each skin that changes the face: selected slots of the rig in a golden ring, in front
/// of a world's sky. Configured in the rig: "portrait": { "slots": [...], "at": [x, y], "width": 150, "world": "EDGE" }.
/// </summary>
sealed class Portraits(Sources art, DrawingLibrary drawings, string folder)
{
    /// <summary>
    /// The side of the medal in drawing units. The paths below are laid out for this square, so
    /// they must change with it.
    /// </summary>
    const float Size = 256f;
    const string Palettes = "worlds/palettes.json";
    const string Face = "M128 21 L194 47 L228 113 L205 190 L128 231 L51 190 L28 113 L62 47Z";
    const string Ring = "M128 11 L203 38 L241 111 L213 198 L128 244 L43 198 L15 111 L53 38Z";
    const string Edge = "M128 0 L209 30 L252 111 L222 205 L128 256 L34 205 L4 111 L47 30Z";

    static readonly SKColor _dark = SKColor.Parse("#07171e");
    static readonly SKColor[] _gold = [SKColor.Parse("#ffe3a0"), SKColor.Parse("#d9a24c"), SKColor.Parse("#a8692f")];

    /// <summary>Returns the picture name of a skin's portrait. Pass "" for the default skin.</summary>
    public static string NameOf(string folder, string skin)
    {
        return $"{folder}/portrait" + (skin.Length > 0 ? $"-{skin}" : "");
    }

    public static bool IsIn(Sources art, string rigFile)
    {
        return art.ReadMerged(rigFile).ContainsKey("portrait");
    }

    /// <summary>Returns the inputs of the cache key.</summary>
    public IEnumerable<string> CacheInputs()
    {
        JsonObject data = art.ReadMerged($"{folder}/rig.json");
        string[] keys = ["unit", "feet", "contour", "bones", "slots", "skins", "portrait"];
        // A missing key still gives an empty entry. A further rig section that affects the medal
        // must be added to the keys.
        return [folder, .. keys.Select(key => $"{data[key]?.ToJsonString()}"), art.Read(Sources.Join(folder, (string)data["art"]!)), art.Read(Palettes)];
    }

    public IEnumerable<Artwork> Paint(float scale)
    {
        Rig rig = AuthoredRigs.Read(art, folder);
        JsonObject frame = art.ReadMerged($"{folder}/rig.json")["portrait"]!.AsObject();
        JsonNode world = art.ReadJson(Palettes)[(string?)frame["world"] ?? "BROKEN_WORLD"]!;
        string plain = "";
        // The default skin has to come first, because the others are compared with its hash.
        foreach (string skin in rig.Skins.Keys.Prepend(""))
        {
            using SKSurface surface = SKSurface.Create(Sprite.Info((int)(Size * scale), (int)(Size * scale)));
            surface.Canvas.Scale(scale);
            DrawMedal(surface.Canvas, world);
            DrawFigure(surface.Canvas, rig, skin, frame, FigureLight.Read(world), scale);
            using Sprite sprite = Sprite.Trim(surface, 0);
            Artwork medal = Artwork.Of(NameOf(folder, skin), sprite, new SKSize(Size, Size), scale);
            if (medal.Pieces[0].Hash != plain)
            {
                yield return medal;
            }
            // Set in the first round only, so later skins are compared with the default and not
            // with one another.
            plain = plain.Length > 0 ? plain : medal.Pieces[0].Hash;
        }
    }

    static void DrawMedal(SKCanvas canvas, JsonNode world)
    {
        // Uses the second to fourth sky colours, from top to bottom.
        SKColor[] air = [.. world["sky"]!.AsArray().Skip(1).Take(3).Select(color => SKColor.Parse((string)color!))];
        Fill(canvas, Edge, _dark);
        Fill(canvas, Ring, _gold);
        using SKPath face = SKPath.ParseSvgPathData(Face);
        using SKPaint line = new() { Color = _dark, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4f, StrokeJoin = SKStrokeJoin.Round };
        // The stroke is centred on the outline and the sky then covers its inner half, which
        // leaves a dark line about 2 units wide.
        canvas.DrawPath(face, line);
        Fill(canvas, Face, air);
    }

    void DrawFigure(SKCanvas canvas, Rig rig, string skin, JsonObject frame, FigureLight light, float scale)
    {
        // Medal units per figure unit: a frame width of 150 gives about 1.71. The canvas already
        // applies the pixel scale, but the figure art is made outside it and needs that factor as
        // well.
        float size = Size / (float)frame["width"]!;
        FigureArt figure = new(drawings, rig, size * scale * rig.Unit);
        FigurePainter painter = new(canvas, rig, skin, PartImages.Of(figure.Make(skin)), light)
        {
            Contour = rig.Contour,
            Slots = [.. frame["slots"]!.AsArray().Select(slot => (string)slot!)],
        };
        Pose rest = new(rig);
        rest.UpdateBones();
        canvas.Save();
        using SKPath face = SKPath.ParseSvgPathData(Face);
        // Clipping comes before the transforms below, while the canvas still uses medal units.
        canvas.ClipPath(face, SKClipOperation.Intersect, true);
        canvas.Translate(Size / 2f, Size / 2f);
        canvas.Scale(size);
        // Transforms apply to points in reverse order: this one moves the "at" point, measured
        // from the feet offset, to zero, then the figure is scaled, and then zero moves to the
        // medal's centre.
        canvas.Translate(rig.Feet.X - (float)frame["at"]![0]!, rig.Feet.Y - (float)frame["at"]![1]!);
        painter.Draw(rest);
        canvas.Restore();
    }

    /// <summary>Fills an SVG path with a vertical gradient.</summary>
    static void Fill(SKCanvas canvas, string shape, params SKColor[] colors)
    {
        using SKPath path = SKPath.ParseSvgPathData(shape);
        using SKPaint paint = new() { Color = colors[0], IsAntialias = true };
        if (colors.Length > 1)
        {
            SKRect box = path.Bounds;
            // Without explicit positions the colours are spread evenly, so three fall at the top,
            // middle and bottom of the shape.
            paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0f, box.Top), new SKPoint(0f, box.Bottom), colors, SKShaderTileMode.Clamp);
        }
        canvas.DrawPath(path, paint);
    }
}
