using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

/// <summary>One of the upgrades that the player can pick: an ability, or a boost. The one under the pointer rises.</summary>
public sealed class HunterUpgradePillar : Button
{
    public static readonly Vector2 CardSize = new(372f, 540f);

    const float _kIconSize = 190f;
    const float _kRise = 24f;

    Rect _prefBody = null!;
    Image _prefGeneralIcon = null!;
    TokenFrame _prefTokenFrame = null!;
    Label _prefTitle = null!;
    Label _prefDesc = null!;
    Rect _prefLevel = null!;
    Label _prefTxtAlchemyLvl = null!;
    Rect _prefGroupEpicBonus = null!;
    Label _prefTxtEpicBonusCount = null!;
    Rect _prefSelect = null!;

    [Fresh]
    public Action? onUpgradeChosen;

    /// <summary>Offers a boost.</summary>
    /// <param name="epicBonusCount">Epic experience that comes with it. 0 for none.</param>
    public void Animate(LevelSquad.BoostInfo info, int epicBonusCount)
    {
        LibAlchemy.BoostMeta meta = info.id.GetMeta()!;
        Show(meta.GetTitle(), meta.GetDesc(level: 1), meta.IsEpic());
        _prefGeneralIcon.Picture = AddressManager.I.GetSprite(meta.GetIconAddress());
        _prefTxtAlchemyLvl.Text = $"{G.lang.levelShort} {info.id.GetAlchemyLevel()}";
        _prefTxtEpicBonusCount.Text = $"+{epicBonusCount}";
        SetKind(isAbility: false, hasBonus: epicBonusCount > 0);
    }

    /// <summary>Offers an ability.</summary>
    public void Animate(LibAbility.Data ability)
    {
        Show(ability.meta.GetTitle(), ability.meta.GetDesc(), isEpic: false);
        _prefTokenFrame.SetData(ability);
        SetKind(isAbility: true, hasBonus: false);
    }

    public override void OnHover(bool isOver)
    {
        base.OnHover(isOver);
        _prefBody.AnchoredPosition = new Vector2(0f, isOver ? _kRise : 0f);
        _prefSelect.GameObject.SetActive(isOver);
    }

    protected override void OnClick() => onUpgradeChosen?.Invoke();

    internal static HunterUpgradePillar Build(Rect row)
    {
        Kit kit = UserInterface.Current.Kit;
        Rect place = row.Place(Next(CardSize.X, CardSize.Y), "Pillar");
        place.GameObject.Add<Shade>().CatchesPointers = true;
        Image card = place.Picture("card.svg#card", Fill(), 1f);
        return place.GameObject.Add<HunterUpgradePillar>(pillar =>
        {
            pillar.Face = card;
            pillar.Look = new ButtonLook(kit.Find("card.svg#card"), Kit.Cream, Hovered: kit.Find("card.svg#card_on"));
            pillar.SquashPower = 0.05f;
            pillar.FillBody(card.Rect);
        });
    }

    void FillBody(Rect body)
    {
        _prefBody = body;
        _prefGeneralIcon = body.Place(Top(56f, _kIconSize, _kIconSize), "Icon").GameObject.Add<Image>();
        _prefTokenFrame = TokenFrame.Build(body, Top(56f, _kIconSize * 0.9f, _kIconSize * 0.9f));
        _prefTokenFrame.SetStarsVisible(false);
        _prefTitle = body.Bold("", 38f, Top(272f, 320f, 52f));
        _prefDesc = body.Text("", 27f, Top(326f, 316f, 130f));
        _prefDesc.VerticalAlign = Align.Start;
        _prefLevel = body.Plate("level", Top(-11f, 0f, 46f), 0.46f).InRow(0f, new Edges(22f, 0f), Align.Middle);
        _prefLevel.Get<LayoutGroup>()!.FitsWidth = true;
        _prefTxtAlchemyLvl = _prefLevel.Bold("", 28f, Next());
        _prefGroupEpicBonus = body.Plate("title_epic", Bottom(58f, 0f, 56f), 0.7f).InRow(8f, new Edges(26f, 0f), Align.Middle);
        _prefGroupEpicBonus.Get<LayoutGroup>()!.FitsWidth = true;
        _prefGroupEpicBonus.Icon("icons/boosts.svg#BoostIcon PERMA EPIC_EXP", 46f, Next());
        _prefTxtEpicBonusCount = _prefGroupEpicBonus.Bold("", 32f, Next());
        // The whole card is pressed; this only says so.
        _prefSelect = body.Picture("button.svg#main", Bottom(-46f, 280f, 90f), 0.82f).Rect;
        _prefSelect.Bold(G.lang.select, 38f, Middle(220f, 60f).Moved(0f, -5f)).In(Kit.Brown);
        _prefSelect.GameObject.SetActive(false);
    }

    void Show(string title, string desc, bool isEpic)
    {
        _prefTitle.Text = title;
        // What comes after the first lines stands on the page of the boost.
        _prefDesc.Text = desc.Split("\n\n")[0];
        Kit kit = UserInterface.Current.Kit;
        Look = Look! with { Usual = kit.Find(isEpic ? "card.svg#card_epic" : "card.svg#card") };
        OnHover(isOver: false);
        new AnimXScale(0.3f, _prefBody.Transform, 0.6f, 1f, UMath.Easing.OUT_CUBIC, isFixedUpdate: false).Play();
    }

    void SetKind(bool isAbility, bool hasBonus)
    {
        _prefTokenFrame.GameObject.SetActive(isAbility);
        _prefGeneralIcon.GameObject.SetActive(!isAbility);
        _prefLevel.GameObject.SetActive(!isAbility);
        _prefGroupEpicBonus.GameObject.SetActive(hasBonus);
    }
}
