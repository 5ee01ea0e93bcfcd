using SkiaSharp;

namespace ContentBuilder.Pages;

/// <summary>A MaxRects packer: tracks the free space of a page as overlapping maximal rectangles.</summary>
sealed class RectPacker(int pageWidth, int pageHeight)
{
    readonly List<SKRectI> _boxes = [new SKRectI(0, 0, pageWidth, pageHeight)];

    /// <summary>Reserves a rectangle by best short side fit and returns its corner, or null if it does not fit.</summary>
    public SKPointI? Take(int width, int height)
    {
        SKPointI? best = null;
        (int Short, int Long) least = (int.MaxValue, int.MaxValue);
        foreach (SKRectI box in _boxes)
        {
            int beside = box.Width - width;
            int below = box.Height - height;
            (int Short, int Long) rest = (Math.Min(beside, below), Math.Max(beside, below));
            if (rest.Short >= 0 && rest.CompareTo(least) < 0)
            {
                best = box.Location;
                least = rest;
            }
        }
        if (best is { } corner)
        {
            Cut(SKRectI.Create(corner.X, corner.Y, width, height));
        }
        return best;
    }

    void Cut(SKRectI taken)
    {
        SKRectI[] touched = [.. _boxes.Where(box => box.IntersectsWith(taken))];
        _boxes.RemoveAll(box => box.IntersectsWith(taken));
        List<SKRectI> rests = [];
        foreach (SKRectI box in touched)
        {
            rests.Add(new SKRectI(box.Left, box.Top, taken.Left, box.Bottom));
            rests.Add(new SKRectI(taken.Right, box.Top, box.Right, box.Bottom));
            rests.Add(new SKRectI(box.Left, box.Top, box.Right, taken.Top));
            rests.Add(new SKRectI(box.Left, taken.Bottom, box.Right, box.Bottom));
        }
        foreach (SKRectI rest in rests.Where(rest => rest.Width > 0 && rest.Height > 0).Distinct())
        {
            // Skip rectangles that another one contains.
            if (!_boxes.Any(box => box.Contains(rest)) && !rests.Any(other => other != rest && other.Width > 0 && other.Height > 0 && other.Contains(rest)))
            {
                _boxes.Add(rest);
            }
        }
    }
}
