namespace Look;

/// <summary>The notices above the hero that say why a spell can't be cast.</summary>
sealed class SpellNotices : IStateSet
{
    const Key DashKey = Key.J;
    const Key ExtraShotKey = Key.K;

    /// <summary>The dash has two charges, so its third press is refused.</summary>
    public IEnumerable<LookState> States =>
    [
        Pressing("Notices/cooldown", DashKey, DashKey, DashKey),
        Pressing("Notices/no target", ExtraShotKey),
        Pressing("Notices/both", DashKey, DashKey, ExtraShotKey, DashKey),
    ];

    static LookState Pressing(string name, params Key[] keys) => new(name, game => Open(game, keys), 0.1f);

    static void Open(HeadlessGame game, Key[] keys)
    {
        game.WaitForBoot();
        game.EnterLevel(G.levels[World.Type.BROKEN_WORLD].procedural[LevelMeta.ModeType.BOSS]);
        LevelSquad.I.AddAbility(LibAbility.I.GetData(LibAbility.Type.DASH)!);
        LevelSquad.I.AddAbility(LibAbility.I.GetData(LibAbility.Type.EXTRA_SHOT)!);
        game.Play(1);
        foreach (Key key in keys)
        {
            game.Hold(key, 0.05);
            game.Play(0.2);
        }
    }
}
