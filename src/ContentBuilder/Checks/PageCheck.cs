using ContentBuilder.Building;
using Engine.Assets;

namespace ContentBuilder.Checks;

/// <summary>Checks that the atlas pages of a level fit the video memory budget.</summary>
static class PageCheck
{
    const int MostMegabytes = 96;

    /// <summary>The atlas groups that every level loads in addition to its world's.</summary>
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
            return pages.PageCount * AtlasFile.PageWidth * pages.PageHeight * Pixels.BytesPerPixel >> 20;
        }
    }
}
