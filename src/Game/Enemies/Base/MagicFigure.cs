namespace Brimquaver.Enemies;

/// <summary>The skeletal animation of a magic, played on that magic's time layer.</summary>
sealed class MagicFigure : Component
{
    SkeletonAnimation _spine = null!;
    Magic _magic = null!;

    /// <summary>Plays an animation by its name in the rig, looping if the rig says so.</summary>
    public void Play(string motion) => _spine.Play(track: 0, Find(motion), Find(motion).IsLooping);

    public void Play(string motion, string then)
    {
        Play(motion);
        _spine.Append(track: 0, Find(then), Find(then).IsLooping, delay: 0f);
    }

    public void SetColor(ColorF color) => _spine.Tint = color;

    protected override void OnFrame() => _spine.TimeScale = TimeX.GetScale(_magic.timeLayer);

    Motion Find(string motion) => _spine.Rig.FindMotion(motion);

    /// <summary>Adds a figure to a magic's template.</summary>
    public static MagicFigure Add(Magic magic, string rig)
    {
        GameObject place = magic.GameObject.AddChild("Figure");
        MagicFigure figure = place.Add<MagicFigure>();
        figure._magic = magic;
        figure._spine = place.Add<SkeletonAnimation>();
        figure._spine.prefRig = rig;
        GValues.sLayerSpellsFg.AssignTo(figure._spine, 1);
        return figure;
    }
}
