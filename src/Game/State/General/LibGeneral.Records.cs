namespace Brimquaver.State;

public sealed partial class LibGeneral
{
    /// <summary>The tutorials and one-time rewards that the player has seen.</summary>
    public sealed class Onboarding : JsonSupport
    {
        /// <summary>The pre-registration reward of two heroes: -1 if not eligible, 1 if pending, 0 once granted.</summary>
        public readonly Int preRegRewardPhoenixGarlic = new(-1);

        /// <summary>True once the tutorial is done. The account is created at that point.</summary>
        public readonly Bool isTutorialCompleted = new(false);
        public readonly Bool isMenuHeroTutorialCompleted = new(false);

        public Onboarding()
        {
            _dataBinder.Add("pre_reg_pho_gar", preRegRewardPhoenixGarlic, -1);
            _dataBinder.Add("is_tutor", isTutorialCompleted, false);
            _dataBinder.Add("is_tutor_menu_hero", isMenuHeroTutorialCompleted, false);
        }
    }

    /// <summary>The ids of the heroes and ability that the player has selected.</summary>
    public sealed class SquadSelection : JsonSupport
    {
        public readonly Ref<string?> hunterMain = new(LibHero.StartingHero);
        public readonly Ref<string?> hunterSecondary = new("");
        public readonly Ref<string?> ability = new("");
        public readonly Ref<string?> sidekick = new("");

        public SquadSelection()
        {
            _dataBinder.Add("hunter_main", hunterMain, LibHero.StartingHero);
            _dataBinder.Add("hunter_secondary", hunterSecondary, "");
            _dataBinder.Add("ability", ability, "");
            _dataBinder.Add("sidekick", sidekick, "");
        }
    }
}
