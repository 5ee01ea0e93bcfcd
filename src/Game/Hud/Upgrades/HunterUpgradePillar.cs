using static Engine.Ui.Spot;

namespace Brimquaver.Hud;

/// <summary>A level-up card that offers an ability or a boost.</summary>
public sealed class HunterUpgradePillar : OfferCard
{
    public static readonly Vector2 CardSize = new(372f, 590f);

    const float _kIconSize = 170f;

    InfiniteScroll _prefInfScroll = null!;
    Rect _prefEpicTitle = null!;
    PageLight _prefIconLight = null!;
    Image _prefGeneralIcon = null!;
    TokenFrame _prefTokenFrame = null!;
    Label _prefTitle = null!;
    Label _prefDesc = null!;
    Rect _prefLevel = null!;
    Label _prefTxtAlchemyLvl = null!;
    Rect _prefGroupEpicBonus = null!;
    Label _prefTxtEpicBonusCount = null!;
    Label _prefSelect = null!;
    Button _prefInfo = null!;

    string _desc = "";

    [Fresh]
    public Action? onUpgradeChosen;

    protected override bool IsLit => base.IsLit || (_prefInfo.IsHovered && !UserInterface.Current.Focus.IsVisible);

    /// <summary>Offers a boost.</summary>
    /// <param name="epicBonusCount">Bonus epic experience granted with the boost, or 0 for none.</param>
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
        _prefTxtAlchemyLvl.Text = $"{G.lang.levelShort} {ability.level.v}";
        SetKind(isAbility: true, hasBonus: false);
    }

    /// <summary>Shrinks the card to nothing and deactivates it.</summary>
    public void AnimateClose() => Transform.Shrink(time: 0.3f);

    protected override void OnClick() => onUpgradeChosen?.Invoke();

    protected override void UpdateTextColors(bool isLit) => _prefSelect.Color = isLit ? Kit.Brown : Kit.Cream;

    internal static HunterUpgradePillar Build(Rect row)
    {
        return Build<HunterUpgradePillar>(row, Next(CardSize.X, CardSize.Y), static pillar => pillar.FillBody(pillar._prefBody));
    }

    void FillBody(Rect body)
    {
        _prefInfScroll = InfiniteScroll.Build(body, Fill(new Edges(16f, 20f, 16f, 24f)), "patterns.svg#sparks", new Vector2(0f, 26f));
        _prefIconLight = PageLight.Build(body, Top(140f), Color.Clear, 190f);
        _prefGeneralIcon = body.Place(Top(54f, _kIconSize, _kIconSize), "Icon").GameObject.Add<Image>();
        _prefTokenFrame = TokenFrame.BuildPlain(body, Top(54f, _kIconSize, _kIconSize));
        _prefTitle = body.Bold("", 38f, Top(240f, 330f, 52f));
        _prefDesc = body.Text("", 28f, Top(296f, 324f, 168f));
        _prefDesc.VerticalAlign = Align.Start;
        _prefLevel = body.Plate("level", Top(-11f, 0f, 46f), 0.46f).InRow(0f, new Edges(22f, 0f), Align.Middle);
        _prefLevel.Get<LayoutGroup>()!.FitsWidth = true;
        _prefTxtAlchemyLvl = _prefLevel.Bold("", 28f, Next());
        _prefGroupEpicBonus = body.Plate("title_epic", Top(186f, 0f, 52f), 0.65f).InRow(8f, new Edges(26f, 0f), Align.Middle);
        _prefGroupEpicBonus.Get<LayoutGroup>()!.FitsWidth = true;
        _prefGroupEpicBonus.Icon("icons/boosts.svg#BoostIcon PERMA EPIC_EXP", 42f, Next());
        _prefTxtEpicBonusCount = _prefGroupEpicBonus.Bold("", 30f, Next());
        _prefEpicTitle = body.Plate("title_epic", Top(194f, 0f, 46f), 0.58f).InRow(0f, new Edges(30f, 0f), Align.Middle);
        _prefEpicTitle.Bold(G.lang.epic, 28f, Next());
        _prefSelect = _prefAction.Bold(G.lang.select, 38f, Next());
        _prefSelect.MaxWidth = 240f;
        _prefInfo = ButtonInfo.Build(body, TopLeft(-16f, -16f), () => (_prefTitle.Text, _desc));
        _prefInfo.TakesKeys = false;
    }

    void Show(string title, string desc, bool isEpic)
    {
        _prefTitle.Text = title;
        _desc = desc;
        // The card shows the first paragraph, and the info button the full text.
        _prefDesc.Text = desc.Split("\n\n")[0];
        SetCard(isEpic ? "card_epic" : "card", isReplacedWhenLit: !isEpic);
        Color light = Color.Parse(isEpic ? "#d9a8ff" : "#7dffd6");
        _prefIconLight.Color = light.Faded(0.25f);
        _prefInfScroll.Init();
        _prefInfScroll.SetTint(light.Faded(0.13f).Added);
        _prefEpicTitle.GameObject.SetActive(isEpic);
        AnimatePop(from: 0.6f, time: 0.3f);
    }

    void SetKind(bool isAbility, bool hasBonus)
    {
        _prefTokenFrame.GameObject.SetActive(isAbility);
        _prefGeneralIcon.GameObject.SetActive(!isAbility);
        _prefGroupEpicBonus.GameObject.SetActive(hasBonus);
    }
}
