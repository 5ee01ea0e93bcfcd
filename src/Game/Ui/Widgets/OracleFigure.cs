namespace Brimquaver.Ui;

/// <summary>The oracle resting on her cloud, with a glow behind her.</summary>
public sealed class OracleFigure : Component
{
    /// <summary>Her width in level units.</summary>
    public const float kWidth = 5.6f;

    /// <summary>The height of her eye above her feet, in level units.</summary>
    public const float kEyeHeight = 2.4f;

    const string _kRig = "enemies/guardians/oracle-idle";
    const string _kIdle = "idle";
    const float _kGlowRadius = 4.4f;

    static readonly Color _kGlowColor = Color.Parse("#8dffd9");

    SkeletonAnimation _prefSkeleton = null!;

    /// <param name="scale">Page units for each level unit.</param>
    public static OracleFigure Build(Rect parent, Spot feet, float scale)
    {
        Rect place = parent.Place(feet with { Size = Vector2.One }, "Oracle");
        PageLight.Build(place, Spot.Middle().Moved(0f, -kEyeHeight * scale), _kGlowColor.Faded(0.35f), _kGlowRadius * scale);
        GameObject figure = place.GameObject.AddChild("Figure");
        figure.Transform.LocalScale = new Vector2(scale);
        SkeletonAnimation skeleton = figure.Add<SkeletonAnimation>(static oracle =>
        {
            oracle.prefRig = _kRig;
            oracle.prefAnimation = _kIdle;
        });
        return place.GameObject.Add<OracleFigure>(oracle => oracle._prefSkeleton = skeleton);
    }

    /// <summary>Plays her cheer once and returns to idle.</summary>
    public void PlayLevelUp()
    {
        _prefSkeleton.Play(0, _prefSkeleton.Rig.Motions["level_up"], isLooping: false);
        _prefSkeleton.Append(0, _prefSkeleton.Rig.Motions[_kIdle], isLooping: true, delay: 0f);
    }
}
