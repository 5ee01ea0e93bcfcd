using static Brimquaver.Framework.TimeX.TimeLayer;
using static Engine.Ui.Spot;

namespace Brimquaver.Modes;

/// <summary>A charge area that summons a boss. Without a boss it only runs its callback, as for the tutorial's choices.</summary>
public sealed class ChoiceAreaBossSummon : ChoiceChargeArea
{
    const int _kArmorLevel = 3;
    const float _kPortalScale = 1.4f;

    /// <summary>Spawn height above the ground for flying bosses.</summary>
    const float _kFlyingHeight = 6f;
    const float _kHeight = 3f;

    /// <summary>Seconds from appearing until the area can be charged, so that the player can read it first.</summary>
    const float _kReadyDelay = 0.5f;

    Label _prefTxtExtraTime = null!;
    Rect _prefGroupTimedVisuals = null!;
    Transform _prefSkeletonsParent = null!;

    Action<ChoiceAreaBossSummon>? _onSummoned;
    BossLevelController.BossInfo? _bossInfo;
    float _depleatingSpeed;
    float _extraTime;
    Vector2 _summonPos;

    public void Prepare(BossLevelController.BossInfo? bossInfo, Action<ChoiceAreaBossSummon>? onSummoned, int extraTime)
    {
        Prepare(bossInfo, onSummoned, extraTime, isPortalGolden: bossInfo?.isGolden == true);
    }

    /// <param name="extraTime">Seconds added to the timer for summoning.</param>
    public void Prepare(BossLevelController.BossInfo? bossInfo, Action<ChoiceAreaBossSummon>? onSummoned, int extraTime, bool isPortalGolden)
    {
        _bossInfo = bossInfo;
        _onSummoned = onSummoned;
        _extraTime = extraTime;
        _prefGroupTimedVisuals.GameObject.SetActive(extraTime > 0);
        ShowExtraTime();
        onCharged = SummonBoss;
        _summonPos = Transform.Position;
        if (bossInfo != null)
        {
            AddPreview(bossInfo.type, Vector2.Zero);
            bool isFlying = NPC.GetProfile(bossInfo.type).movementType == NPC.NPCProfile.MovementType.FLYING;
            _summonPos.Y += isFlying ? _kFlyingHeight + 2f * URandom.Value() : _kHeight;
        }
        Show(isPortalGolden);
    }

    /// <summary>Starts draining the extra time. When it reaches zero, the boss is summoned automatically.</summary>
    /// <param name="speed">Seconds of extra time lost per second.</param>
    public void StartTimeDepleating(float speed) => _depleatingSpeed = speed;

    /// <summary>Overrides the boss's spawn position, which by default is above the area.</summary>
    public void SetSpawnPosition(Vector2 pos) => _summonPos = pos;

    public int GetExtraTime() => _extraTime.Round();

    /// <summary>Adds a small preview figure of an enemy.</summary>
    /// <param name="place">The position relative to the area's center.</param>
    public void AddPreview(LevelObjectType type, Vector2 place)
    {
        // A boss with a base visual type is shown as that type, whose figure is about half as large.
        float scale = NPC.GetProfile(type).baseVisualType == LevelObjectType.UNKNOWN ? 0.42f : 0.85f;
        if (NPC.GetVisualsPath(type) is { } address)
        {
            SkeletonAnimation preview = Template.Find(address)!.Make(_prefSkeletonsParent).Get<SkeletonAnimation>()!;
            preview.Transform.LocalPosition = place;
            preview.Transform.LocalScale = new Vector2(scale);
            preview.Tint = UColor.MakeWhite(0.85f);
            DrawOrder.PutBehindEnemies(preview);
        }
    }

    public void SummonBoss()
    {
        if (IsDying)
        {
            return;
        }
        if (_bossInfo is { } boss)
        {
            Summon(boss, _summonPos);
        }
        _onSummoned?.Invoke(this);
        AnimateDeath();
    }

    /// <summary>Spawns a boss at full armor, with its abilities and champion status.</summary>
    public static void Summon(BossLevelController.BossInfo boss, Vector2 pos)
    {
        Action<List<NPC>?> onSpawned = spawned => ApplyBossInfo(spawned, boss);
        NPCPortal.Spawn(boss.type, _kArmorLevel, pos, portal: null, sequence: null, onSpawned, hasSoul: true, _kPortalScale);
    }

    protected override void OnAppearAnimCompleted()
    {
        this.Delay(_kReadyDelay, () => SetChargeable(true), isFixed: false, NONE);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (_depleatingSpeed <= 0f || IsDying)
        {
            return;
        }
        int shown = GetExtraTime();
        _extraTime -= _depleatingSpeed * TimeX.dtEnemies;
        if (_extraTime < 0f)
        {
            _extraTime = 0f;
            SummonBoss();
        }
        if (GetExtraTime() != shown)
        {
            ShowExtraTime();
        }
    }

    void ShowExtraTime() => _prefTxtExtraTime.Text = $"+{GetExtraTime()}";

    static void ApplyBossInfo(List<NPC>? spawned, BossLevelController.BossInfo boss)
    {
        foreach (NPC npc in spawned ?? [])
        {
            npc.bossData?.hasTwoAbils = boss.hasTwoAbilities;
            if (boss.isGolden)
            {
                npc.SetGoldenBlessing(1f);
            }
        }
    }

    [Template(AddressLib.Level.choiceAreaSummon)]
    static void Build(GameObject root)
    {
        ChoiceAreaBossSummon area = root.Add<ChoiceAreaBossSummon>();
        area._prefGroupFg = ChoiceAreaFg.AddTo(root, Middle(240f, 134f).Moved(0f, -37f), page =>
        {
            area.AddTitle(page, G.lang.summon, -35f);
            Rect time = page.Plate("counter", Middle(0f, 60f).Moved(0f, 37f), 0.75f).InRow(8f, new Edges(18f, 0f, 24f, 0f), Align.Middle);
            time.Get<LayoutGroup>()!.FitsWidth = true;
            time.Icon("icons/signs.svg#Clock", 44f, Next());
            area._prefTxtExtraTime = time.Bold("", 36f, Next());
            area._prefGroupTimedVisuals = time;
        });
        GameObject preview = area._prefGroupFg.GameObject.AddChild("Boss");
        preview.Transform.LocalPosition = new Vector2(0f, 0.6f);
        area._prefSkeletonsParent = preview.Transform;
    }
}
