using AnimType = Brimquaver.Heroes.HeroKind.AnimType;

namespace Brimquaver.Combat.Tests.Fighting;

/// <summary>A fake animation player. It logs every animation except idle, and each one lasts half a second.</summary>
sealed class FakeAnimPlayer : Component, IAnimPlayer<AnimType>
{
    const float Length = 0.5f;

    readonly Dictionary<int, (AnimType Anim, double Since)> _tracks = [];

    public float Aim { get; set; }

    public void Init()
    {
    }

    public float Play(AnimType animKey, int track, bool loop)
    {
        if (animKey != AnimType.IDLE)
        {
            TestLevel.Log($"{animKey}");
        }
        _tracks[track] = (animKey, Time.Now);
        return Length;
    }

    /// <summary>Queued animations are ignored, because no combat logic depends on them.</summary>
    public float PlayAppend(AnimType animKey, float delay, bool loop, int track) => Length;

    public float TryPlay(AnimType animKey, int track, bool loop) => IsPlaying(animKey, track) ? -1f : Play(animKey, track, loop);

    public bool IsPlaying(AnimType animKey, int track) => _tracks.TryGetValue(track, out (AnimType Anim, double Since) playing) && playing.Anim == animKey;

    public float GetAnimProgress(int track)
    {
        return _tracks.TryGetValue(track, out (AnimType Anim, double Since) playing) ? MathF.Min((float)(Time.Now - playing.Since) / Length, 1f) : 1f;
    }

    public void SetTrackClearOnComplete(int ind, float mix)
    {
    }

    public void Clear()
    {
    }
}

/// <summary>Adds real heroes to an <see cref="Arena"/>.</summary>
static class Heroes
{
    /// <summary>Adds a real hero with a fake animation player and makes it the level's hero.</summary>
    public static T AddHero<T>(this Arena arena, float x, TestHeroStats stats, int skin = 0) where T : HeroKind, new()
    {
        GameObject made = GameObject.Build(
            typeof(T).Name,
            root => HeroKind.Build<T>(root, static figure => figure.Add<FakeAnimPlayer>()).skinIndex = skin,
            position: new Vector2(x, 1.06f));
        T hero = made.Get<T>()!;
        arena.Level.hero = hero;
        hero.SetHeroData(stats);
        hero.SetMaxHp(stats.Hp, isSetCurrentHp: true);
        return hero;
    }
}
