using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

/// <summary>The icon of an object type. Enemies also show a star for each armor level, and bosses a badge.</summary>
public sealed class ObjectIcon : Component
{
    /// <summary>The highest armor level that the editor offers.</summary>
    public const int kMaxLevel = 4;

    readonly List<Image> _levels = [];
    Image _prefImage = null!;
    Image _prefBossIcon = null!;

    public static ObjectIcon Build(Rect parent, Spot spot)
    {
        Rect rect = parent.Place(spot, "Icon");
        ObjectIcon icon = rect.GameObject.Add<ObjectIcon>();
        float pipSize = spot.Size.X * 0.3f;
        icon._prefImage = rect.Place(Fill()).GameObject.Add<Image>();
        icon._prefBossIcon = rect.Icon("icons/signs.svg#Leader", pipSize * 1.5f, BottomRight(-8f, -8f));
        Rect pips = rect.Row(-pipSize * 0.15f, Bottom(-10f));
        for (int i = 0; i < kMaxLevel; i++)
        {
            icon._levels.Add(pips.Icon("icons/signs.svg#StarOn", pipSize, Next()));
        }
        return icon;
    }

    /// <param name="level">The armor level, or null for no stars.</param>
    public void Show(LevelObjectType type, int? level = null)
    {
        // A level file may name a type that does not exist.
        string path = LevelObject.kTypeInfoMap.GetValue(type)?.mmIconPath ?? "";
        _prefImage.Picture = path == "" ? null : AddressManager.I.GetSprite(path);
        // Scripts find an icon by the text after the "#".
        _prefImage.GameObject.Name = $"Icon#{LevelObject.GetDisplayName(type)}";
        _prefBossIcon.GameObject.SetActive(NPC.kBossTypes.Contains(type));
        for (int i = 0; i < _levels.Count; i++)
        {
            _levels[i].GameObject.SetActive(i < level);
        }
    }
}
