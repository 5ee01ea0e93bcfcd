using static Brimquaver.Heroes.HeroKind.AnimType;
using static Brimquaver.Framework.AddressLib.Level.Hero;

namespace Brimquaver.Heroes;

// Each hero's attack cooldown, targeting range and animation settings. Damage, health and mania are in State/Heroes/LibHero.Table.cs.
public abstract partial class HeroKind
{
    const string _kFlipSound = "Assets/Audio/SFX/Heroes/FrontFlip.mp3";

    /// <summary>The profiles by hero name: the attack's magic, its cooldown and the targeting range.</summary>
    static readonly Dictionary<string, HeroProfile> _kProfiles = new()
    {
        ["Ash"] = new(magicAshAttack, 1f, MagicAshAttack.kRange)
        {
            barHeight = 2.51f,
            isAttackLaidOver = false,
            fall = FALL,
            airJump = ROLL_LOOP,
            isAirJumpLooped = true,
            isAirJumpFlip = true,
            airJumpLength = 0.22f,
            airJumpSound = _kFlipSound,
            airJumpEffect = "ash_roll",
        },
        ["Draxie"] = new(magicDraxieAttack, 1f, MagicDraxieAttack.kRange)
        {
            barHeight = 2.4f,
            landingShare = 0.7f,
            isAirJumpFlip = true,
            airJumpLength = 0.8f,
            airJumpSound = "draxie_jump",
            airJumpEffect = "draxie_jump",
            muzzle = "prefDragonHead",
        },
        ["Garlic"] = new(magicGarlicAttack, 1.4f, MagicGarlicAttack.kRange)
        {
            barHeight = 2.5f,
            isAirJumpLooped = true,
            airJumpLength = 0.4f,
            airJumpMagic = magicGarlicJump,
            muzzle = "prefGunMuzzle",
            omegaSigns = [("garlic_ready", "_prefComboSign")],
            animNames = { [JUMP_DOWN] = "jump_landed" },
        },
        ["Lexie"] = new(magicLexieAttackSlash, 1f, MagicLexieAttack.kRange)
        {
            barHeight = 2.4f,
            isAttackLaidOver = false,
            landingShare = 0.7f,
            isAirJumpFlip = true,
            airJumpLength = 0.33f,
            airJumpMagic = magicLexieJump,
            animNames = { [ATTACK] = "attack_front" },
        },
        ["Phoenix"] = new(magicPhoenix, 1f, MagicPhoenix.kRange)
        {
            barHeight = 2.78f,
            attackMix = 0.1f,
            airJumpLength = 0.53f,
            airJumpMagic = magicPhoenixJump,
            bodyEffects = [("phoenix_sparks", "_prefParticles/1"), ("phoenix_sparks", "_prefParticles/2")],
            animNames =
            {
                [IDLE] = "idle_game",
                [RUNNING] = "running_front",
                [RUNNING_BACKWARDS] = "running_back",
                [JUMP_DOWN] = "jump_land",
            },
        },
        ["Daded"] = new(magicDadedAttack, 1f, MagicDadedAttack.kRange)
        {
            barHeight = 2.55f,
            airJump = ROLL_LOOP,
            isAirJumpLooped = true,
            isAirJumpFlip = true,
            airJumpLength = 0.22f,
            airJumpSound = _kFlipSound,
            omegaSigns = [("daded_hands", "fire_near"), ("daded_hands", "fire_far")],
        },
    };

    HeroProfile Profile => field ??= FindProfile(GetType());

    static HeroProfile FindProfile(System.Type kind) => _kProfiles[kind.Name["Hero".Length..]];

    /// <summary>The combat and animation settings of one hero. All times are in seconds.</summary>
    sealed record HeroProfile(string attackMagic, float attackCooldown, float attackRange)
    {
        public required float barHeight { get; init; }

        /// <summary>True if the attack animation plays over the movement; false if it takes the whole body.</summary>
        public bool isAttackLaidOver { get; init; } = true;

        /// <summary>Fade-out time of an overlaid attack.</summary>
        public float attackMix { get; init; } = 0.2f;

        /// <summary>Fraction of the landing animation that plays before running resumes.</summary>
        public float landingShare { get; init; } = 0.5f;

        /// <summary>The animation for leaving the ground without a jump.</summary>
        public AnimType fall { get; init; } = JUMP_UP;

        public AnimType airJump { get; init; } = DOUBLE_JUMP;

        public bool isAirJumpLooped { get; init; }

        /// <summary>True if the hero turns once around himself in an air jump.</summary>
        public bool isAirJumpFlip { get; init; }

        public required float airJumpLength { get; init; }

        public string? airJumpSound { get; init; }

        /// <summary>An effect attached to the hero during an air jump.</summary>
        public string? airJumpEffect { get; init; }

        /// <summary>The magic spawned by an air jump, or empty for none.</summary>
        public string airJumpMagic { get; init; } = "";

        /// <summary>The joint from which attacks leave the weapon.</summary>
        public string? muzzle { get; init; }

        /// <summary>Effects that show that an omega attack is ready, with the joints they follow.</summary>
        public (string Effect, string Joint)[] omegaSigns { get; init; } = [];

        /// <summary>Permanent effects, with the joints they follow. The skin's suffix is appended to their names.</summary>
        public (string Effect, string Joint)[] bodyEffects { get; init; } = [];

        /// <summary>The rig's names for animations that differ from the default.</summary>
        public Dictionary<AnimType, string> animNames { get; } = [];
    }
}
