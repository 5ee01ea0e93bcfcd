namespace Brimquaver.Combat;

/// <summary>The bar above an enemy. It appears on the first hit and disappears at zero health.</summary>
public sealed class NpcStatsBar : UnitStatsBar
{
    /// <summary>Default width in world units.</summary>
    const float _kWidth = 1.15f;
    const float _kHeight = 0.13f;
    const float _kBossHeight = 0.24f;

    /// <summary>Vertical gap between two bars.</summary>
    const float _kGap = 0.07f;

    /// <summary>Height of the shield and charge bars.</summary>
    const float _kSlimHeight = 0.075f;

    const float _kTextSize = 0.5f;

    static readonly Color _kStolenColor = Color.Parse("#ffd45e");

    float _width = _kWidth;
    float? _chargeLine;
    WorldLabel? _txtTimeStolen;

    public void ScaleWidth(float width) => _width *= width;

    /// <param name="value">Total seconds stolen.</param>
    public void SetTimeStolen(int value)
    {
        _txtTimeStolen ??= AddTimeStolen();
        _txtTimeStolen.Text = value.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Shows a boss's charge, from 0 to 1.</summary>
    public void SetChargeBar(float progress) => _chargeLine = progress.Clamp01();

    protected override void Draw(Batch batch, Vector2 place, float scale)
    {
        if (HpLine <= 0f)
        {
            return;
        }
        bool isBoss = _unit is NPC { bossData: not null };
        float height = isBoss ? _kBossHeight : _kHeight;
        Box life = Box.Around(place, _width * scale, height * scale);
        if (isBoss)
        {
            SlantedBar.DrawRim(batch, life);
        }
        SlantedBar.DrawFrame(batch, life, alpha: 1f);
        BarColor.Lost.Draw(batch, life, HpLine, LostHpLine, alpha: 1f);
        BarColor.Life.Draw(batch, life, 0f, HpLine, alpha: 1f);
        Box slim = Box.Around(place + new Vector2(0f, (height + _kSlimHeight) / 2f + _kGap) * scale, _width * scale, _kSlimHeight * scale);
        if (ShieldLine > 0f)
        {
            DrawSlim(batch, slim, ShieldLine, BarColor.Shield);
            slim = slim.Moved(new Vector2(0f, (_kSlimHeight + _kGap) * scale));
        }
        if (_chargeLine is { } charge)
        {
            DrawSlim(batch, slim, charge, BarColor.Charge);
        }
    }

    static void DrawSlim(Batch batch, in Box room, float share, BarColor color)
    {
        SlantedBar.DrawFrame(batch, room, alpha: 1f);
        color.Draw(batch, room, 0f, share, alpha: 1f);
    }

    WorldLabel AddTimeStolen()
    {
        WorldLabel label = GameObject.AddChild("TimeStolen").Add<WorldLabel>();
        label.Look = UserInterface.Current.Kit.Bold with { Size = _kTextSize, Color = _kStolenColor, Outline = new Outline(Color.Black, 0.12f) };
        label.SortingLayer = SortingLayer;
        label.Order = Order;
        label.Transform.LocalPosition = new Vector2(_width / 2f + _kTextSize, 0f);
        return label;
    }

    [Template(AddressLib.Level.npcStatsBar)]
    static void Build(GameObject bar) => bar.Add<NpcStatsBar>();
}
