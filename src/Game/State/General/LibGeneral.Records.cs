namespace Brimquaver.State;

public sealed partial class LibGeneral
{
    /// <summary>What has been shown to the player.</summary>
    public sealed class Onboarding : JsonSupport
    {
        /// <summary>Two heroes for those who were there early: −1 for nobody, 1 while they wait, 0 when they are given.</summary>
        public readonly Int preRegRewardPhoenixGarlic = new(-1);

        /// <summary>Only then does the game have an account.</summary>
        public readonly Bool isTutorialCompleted = new(false);
        public readonly Bool isMenuHeroTutorialCompleted = new(false);

        public Onboarding()
        {
            _dataBinder.Add("pre_reg_pho_gar", preRegRewardPhoenixGarlic, -1);
            _dataBinder.Add("is_tutor", isTutorialCompleted, false);
            _dataBinder.Add("is_tutor_menu_hero", isMenuHeroTutorialCompleted, false);
        }
    }

    /// <summary>Whom the player has chosen, by their ids.</summary>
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
