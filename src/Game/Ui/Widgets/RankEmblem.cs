namespace Brimquaver.Ui;

/// <summary>The emblem of the player's rank. It fills from below with the progress towards the next rank.</summary>
public sealed class RankEmblem : Component
{
    /// <summary>The fill of a rank that was just reached. It lights the letter; an unlit emblem would look like a rank that is still locked.</summary>
    const float _kLowestFill = 0.65f;

    Image _prefBg = null!;
    Image _prefFg = null!;

    /// <summary>The rank in words, such as "Rank B".</summary>
    public static string Title => $"{G.lang.rank} {K.ManiaGrades.GetLetter(Account.I.GetPlayerRank().Rank)}";

    public static RankEmblem Build(Rect parent, Spot spot)
    {
        Rect place = parent.Place(spot, "Rank");
        return place.GameObject.Add<RankEmblem>(emblem =>
        {
            emblem._prefBg = place.GameObject.Add<Image>();
            emblem._prefFg = place.Place(Spot.Fill(), "Progress").GameObject.Add<Image>();
            emblem._prefFg.FillSide = FillSide.Bottom;
        });
    }

    public void Refresh()
    {
        (int rank, float progress) = Account.I.GetPlayerRank();
        Kit kit = UserInterface.Current.Kit;
        _prefBg.Picture = kit.Find($"icons/ranks.svg#{K.ManiaGrades.GetBg(rank)}");
        _prefFg.Picture = kit.Find($"icons/ranks.svg#{K.ManiaGrades.GetFg(rank)}");
        _prefFg.Amount = float.Lerp(_kLowestFill, 1f, progress);
    }
}
