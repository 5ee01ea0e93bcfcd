namespace Brimquaver.Ui;

/// <summary>Shows the earned and total stars of a hero or an ability.</summary>
public sealed class StarRow : Component
{
    const string _kStarOff = "icons/signs.svg#StarOff";
    const string _kStarOn = "icons/signs.svg#StarOn";

    readonly List<Image> _stars = [];

    float _prefSize;

    /// <summary>The star images from left to right. Those beyond the last shown total are inactive.</summary>
    public IReadOnlyList<Image> Stars => _stars;

    public Transform this[int index] => _stars[index].Transform;

    /// <param name="spot">Its height is the size of a star. The stars are centred in it.</param>
    public static StarRow Build(Rect parent, Spot spot, float spacing = 0f)
    {
        return parent.Row(spacing, spot, Align.Middle).GameObject.Add<StarRow>(row => row._prefSize = spot.Size.Y);
    }

    public void Show(LibToken.Data token) => Show(token.stars, token.meta.TotalStars);

    public void Show(int stars, int total)
    {
        while (_stars.Count < total)
        {
            _stars.Add(Get<Rect>()!.Icon(_kStarOff, _prefSize, Spot.Next()));
            _stars[^1].Rect.Pivot = new Vector2(0.5f);
        }
        foreach ((int index, Image star) in _stars.Index())
        {
            star.GameObject.SetActive(index < total);
            star.Picture = UserInterface.Current.Kit.Find(index < stars ? _kStarOn : _kStarOff);
        }
    }
}
