using ContentBuilder.Building;
using Engine.Assets;

namespace ContentBuilder.Checks;

/// <summary>A level keeps its pages in the memory of the graphics card, and not every computer has much of that.</summary>
static class PageCheck
{
    const int MostMegabytes = 96;

    /// <summary>What every level needs beside the pages of its world.</summary>
    static readonly string[] _always = ["interface", "level", "heroes"];

    public static void Run(ContentFolders folders, string packs, BuildErrors errors)
    {
        int shared = _always.Sum(Measure);
        foreach (string world in folders.Art.Find("worlds/**/layers.svg").Select(path => path.Split('/')[1]))
        {
            int needed = shared + Measure(world);
            if (needed > MostMegabytes)
            {
                errors.Add(new BuildError(folders.Art.FullPath($"worlds/{world}"), 0, $"A level of this world needs {needed} MB of pages. {MostMegabytes} are allowed."));
            }
        }

        int Measure(string group)
        {
            using AtlasFile pages = new(Path.Combine(packs, group + GameContent.PageExtension));
            return pages.PageCount * AtlasFile.PageSize * AtlasFile.PageSize * Pixels.BytesPerPixel >> 20;
        }
    }
}
