using static Engine.Ui.Spot;

namespace Brimquaver.Menu;

/// <summary>The player's reputation with the oracle, and the time left in the season. A click explains it.</summary>
public sealed class OracleProgressBar : Button
{
    /// <summary>Called by <see cref="UpdateData"/> when a change has completed a level.</summary>
    [Fresh]
    public Action? onLevelUp;

    ProgressBar _prefBar = null!;
    PageFlash _prefVfx = null!;
    Label _prefTxtLevel = null!;
    CountdownLabel _prefTxtSeasonTime = null!;

    /// <param name="spot">At least 400 wide and 196 high.</param>
    public static OracleProgressBar Build(Rect parent, Spot spot)
    {
        const float Margin = 38f;
        Rect place = parent.Place(spot, "Reputation");
        place.GameObject.Add<Shade>().CatchesPointers = true;
        Rect panel = place.Panel(Fill(), cornerScale: 0.8f);
        panel.Bold(G.lang.oracleReputation, 34f, AlongTop(52f, 20f, Margin, 170f)).Align = Align.Start;
        Label level = panel.Plate("level", TopRight(Margin, 20f, 124f, 52f), 0.52f).Bold("", 32f, Middle(108f, 52f)).In(Color.Parse("#ffe3a6"));
        ProgressBar bar = panel.Bar("mint", 0f, AlongTop(34f, 75f, Margin, Margin));
        Label season = panel.Text("", 27f, Fill(new Edges(30f, 106f, 30f, 20f)));
        return place.GameObject.Add<OracleProgressBar>(reputation =>
        {
            reputation.SquashPower = 0.03f;
            reputation._prefBar = bar;
            reputation._prefTxtLevel = level;
            reputation._prefVfx = PageFlash.Build(bar.Get<Rect>()!, Middle(), radius: 320f, flat: 0.3f);
            reputation._prefTxtSeasonTime = CountdownLabel.Add(season, static () => UTime.MonthSecondsLeft(), G.lang.seasonEndsInF);
            reputation.Does(ShowDescWindow);
        });
    }

    /// <summary>A reputation level as the player reads it: "Lv. 4".</summary>
    public static string FormatLevel(int level) => $"{G.lang.levelShort} {level}";

    public static void ShowDescWindow() => OverlayDialog.I.ShowInfo(G.lang.oracleReputation, G.lang.oracleReputationDesc);

    /// <param name="hasChanges">True right after reputation was gained, to animate it.</param>
    public void UpdateData(bool hasChanges)
    {
        float progress = LibOracle.I.GetReputationLevelProgress();
        _prefTxtLevel.Text = FormatLevel(LibOracle.I.GetReputationLevel());
        _prefTxtSeasonTime.Refresh();
        if (!hasChanges)
        {
            _prefBar.Jump(progress);
            return;
        }
        bool isLevelUp = progress == 0f;
        // A page that comes back from the reward screen already shows the new value, so the run starts one tick earlier.
        _prefBar.Jump((isLevelUp ? 1f : progress) - 1f / LibOracle.kReputationTicksPerLevel);
        _prefBar.Value = progress;
        _prefVfx.Play(isLevelUp ? PageLight.kGolden : Kit.Mint);
        if (isLevelUp)
        {
            _prefTxtLevel.Transform.Pop(from: 1.8f, time: 0.4f);
            onLevelUp?.Invoke();
        }
    }
}
