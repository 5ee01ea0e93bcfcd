/*
 * Draws one fight as a stack of art layers that Build creates once and Prepare fills with the
 * fight's world, boss, difficulty and curses. Prepare must come before CopyFrom reads a card or
 * its curses are cleansed. The card keeps its own list of curses, and UpdateCurses rebuilds the
 * icons from it after each change, so the two stay in step.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>The card of one fight in a run, with its boss, difficulty and curses.</summary>
public sealed class CanvasPortalTransition_WorldCard : Component
{
    /// <summary>The size of the card art, before scaling.</summary>
    public static readonly Vector2 kSize = new(300f, 400f);

    /// <summary>
    /// Prefix of the card art; a layer's name is appended to form its address.
    /// </summary>
    const string _kCards = "ui/world-card.svg#";
    const float _kCurseSize = 48f;

    Image _prefImgBg = null!;
    BossFigure _prefLeader = null!;
    Image _prefImgCorner = null!;
    Image _prefImgTitleBg = null!;
    Rect _prefGoldenFrame = null!;
    Image _prefAnimCompleted = null!;
    Label _prefTxtDifficulty = null!;
    Label _prefTxtTitle = null!;
    Rect _prefCurses = null!;

    /// <summary>
    /// Ordered from oldest to most recent, as cleansing takes from the end.
    /// </summary>
    List<World.Type> _curses = [];

    /// <summary>
    /// Null until Prepare has run.
    /// </summary>
    public RunMap.Fight? Fight { get; private set; }

    /// <param name="isShining">True to add the glow that marks the next fight.</param>
    public static CanvasPortalTransition_WorldCard Build(Rect parent, Spot spot, float scale, bool isShining)
    {
        // Replaces any size in the given spot, so callers resize a card through the scale alone:
        // 0.5 makes it 150 by 200.
        Rect card = parent.Place(spot with { Size = kSize }, "Card");
        card.Transform.LocalScale = new Vector2(scale);
        return card.GameObject.Add<CanvasPortalTransition_WorldCard>(made =>
        {
            // The glow is built for every card and merely disabled on those that don't shine.
            PageLight.Build(card, Middle(), PageLight.kGolden.Faded(0.5f), 340f).Enabled = isShining;
            // The background, corner and title art set here are placeholders until Prepare picks
            // those of the fight's world.
            made._prefImgBg = AddPart(card, "BRW_bg");
            PageLight.Build(card, Middle(), PageLight.kWarm.Faded(0.15f), 140f);
            made._prefLeader = BossFigure.Build(card);
            made._prefAnimCompleted = AddPart(card, "done");
            made._prefGoldenFrame = card.Drawing(_kCards + "golden", Middle());
            made._prefImgCorner = AddPart(card, "BRW_corner");
            card.Icon("icons/signs.svg#Skull", 42f, TopLeft(22f, 14f));
            made._prefTxtDifficulty = card.Bold("", 34f, TopLeft(70f, 14f, 70f, 42f));
            made._prefImgTitleBg = AddPart(card, "BRW_title");
            made._prefTxtTitle = card.Bold("", 36f, Bottom(31f, 236f, 50f));
            made._prefCurses = card.Row(4f, TopRight(16f, 12f, 0f, _kCurseSize));
        });
    }

    public void Prepare(RunMap.Fight fight, bool isDefeated, IEnumerable<World.Type> curses)
    {
        Fight = fight;
        // Copies the sequence, so that ClearCurse doesn't alter the caller's collection.
        _curses = [.. curses];
        string world = World.GetAbbreviation(fight.World);
        _prefImgBg.Picture = Find($"{world}_bg");
        _prefImgCorner.Picture = Find($"{world}_corner");
        _prefImgTitleBg.Picture = Find($"{world}_title");
        _prefLeader.Show(fight.Leader, isGolden: fight.IsChampion);
        // Guardians get the golden frame too, although only champions have a golden boss figure.
        _prefGoldenFrame.GameObject.SetActive(fight.IsChampion || World.IsGuardian(fight.World));
        _prefAnimCompleted.Enabled = isDefeated;
        if (isDefeated)
        {
            // Comes after Show so that it freezes the boss of this fight.
            _prefLeader.Freeze();
        }
        _prefTxtDifficulty.Text = $"{RunMap.GetDifficulty(fight.Number)}";
        _prefTxtTitle.Text = fight.Title;
        UpdateCurses();
    }

    /// <summary>
    /// The other card must be prepared. The copy starts undefeated whatever the other shows, and
    /// later cleansing on one card leaves the other's list unchanged.
    /// </summary>
    public void CopyFrom(CanvasPortalTransition_WorldCard another) => Prepare(another.Fight!, isDefeated: false, another._curses);

    /// <summary>
    /// Brings a card already on display to the state that Prepare gives a defeated fight, with a
    /// pop and a sound.
    /// </summary>
    public void AnimateDefeated()
    {
        _prefAnimCompleted.Enabled = true;
        _prefLeader.Freeze();
        _prefAnimCompleted.Transform.Pop(from: 1.6f, time: 0.3f);
        SFX.Play("world_defeated");
    }

    public int GetCursesCount() => _curses.Count;

    /// <summary>Returns the most recent curse, which is the next to be cleansed.</summary>
    public World.Type GetLastCurse() => _curses[^1];

    /// <summary>Removes the most recent curse from the card.</summary>
    public void ClearCurse()
    {
        // Needs at least one curse; on an empty list the index would be -1 and the call would
        // throw.
        _curses.RemoveAt(_curses.Count - 1);
        UpdateCurses();
    }

    static Picture? Find(string part) => AddressManager.I.GetSprite(_kCards + part);

    /// <summary>Adds a layer of the card art. Each layer is drawn at the full card size.</summary>
    static Image AddPart(Rect card, string part) => card.Art(_kCards + part, Fill());

    /// <summary>
    /// Discards all icons and creates them anew in list order, so the most recent curse comes last.
    /// </summary>
    void UpdateCurses()
    {
        // The children are copied to a list first, so destroying them can't disturb the
        // enumeration.
        _prefCurses.Transform.Children.ToList().ForEach(static child => child.GameObject.Destroy());
        foreach (World.Type curse in _curses)
        {
            _prefCurses.Place(Next(_kCurseSize, _kCurseSize), "Curse").GameObject.Add<Image>().Picture = MenuArt.GetCurseIcon(curse);
        }
    }
}
