/*
 * Shows lines, sprites, particles, labels and level effects that are otherwise seen only as parts
 * of something else. Half of the states build an empty scene or canvas, and the other half play
 * the first Broken World level through OpenLevel. Effects in that level are placed relative to the
 * hero position that OpenLevel returns. AddLine and AddSprite make the simple visuals and pass
 * them through Sorted, which puts them on one common sorting layer.
 */
using static Engine.Ui.Spot;
using Line = Engine.Graphics.Line;

namespace Look;

/// <summary>Small render helpers and widgets that no screen shows on their own.</summary>
sealed class HelperWidgets : IStateSet
{
    const string Shield = "objects/bonus-shield/bonus-shield.svg#shield";

    public IEnumerable<LookState> States =>
    [
        LookState.InNewScene("Widgets/Lines and sprites", ShowLinesAndSprites, moment: 0.6f),
        LookState.InNewScene("Widgets/Magnet", ShowMagnet, moment: 1.5f),
        LookState.InNewScene("Widgets/Labels and tiles", ShowLabelsAndTiles),
        new("Widgets/Level effects", ShowLevelEffects, Moment: 0.12f),
        new("Widgets/Souls and arrow", ShowSoulsAndArrow, Moment: 0.3f),
        new("Widgets/Joystick", DragJoystick, Moment: 0.4f),
    ];

    static void ShowLinesAndSprites()
    {
        PreviewScene.Open(World.Type.FIRE_LAIR);
        PreviewScene.LookAt(-14.2f, -8f, 28.4f, 16f);
        foreach (AnimatedLine.AnimType type in Enum.GetValues<AnimatedLine.AnimType>())
        {
            // The enum's number sets the column, 3 units apart: value 0 stands at x = -11 and
            // value 2 at x = -5.
            AnimatedLine line = AddLine(new Vector2(-11f + 3f * (int)type, -3f), points: 60).Add<AnimatedLine>();
            line.animType = type;
            // Each line gets both curve and Bezier settings, whatever its type, so the loop needs
            // no case for each type.
            line.curveSettings = new AnimatedLine.CurveSettings { height = 6f, curve = new Curve("wave 0 0.3 1") };
            line.bezierSettings.points = [new(), new() { basePosition = new Vector2(3f, 2f) }, new() { basePosition = new Vector2(0f, 6f) }];
            // Comes last, so that the line's first shape is computed from the settings above.
            line.UpdateLine(0f);
        }

        GameObject trail = AddLine(new Vector2(-1f, -3f), points: 20);
        trail.Add<LocalTrailRenderer>();
        // A trail needs movement to show. The object climbs from y = -3 to 4 in 0.7 seconds, so at
        // the state's moment of 0.6 seconds it is near y = 3 and still moving.
        new AnimXPosition(0.7f, trail.Transform, new Vector2(-1f, -3f), new Vector2(-1f, 4f), UMath.Easing.LINEAR, null, isFixedUpdate: false).Play();

        AddSprite(new Vector2(3f, 2f));
        // The same sprite as the one before it, but with the gold property at 1, so the two can be
        // compared.
        AddSprite(new Vector2(6f, 2f)).Add<MaterialPropertyBlockSettings>().properties = [new() { propertyName = nameof(Material.Gold), valueFloat = 1f }];

        EffectRenderer effect = new GameObject("Particle").Add<EffectRenderer>(static made => made.Effect = "garlic_jump");
        effect.Transform.Position = new Vector2(10f, 2f);
        effect.SetStartLifeTime(1.5f);
        effect.SetStart3DSize(new Vector2(2.5f));
        // The conversion follows the lifetime and size settings, so that it can take them into
        // account.
        effect.GameObject.Add<ToolsParticles>().ConvertToSpriteAnimX();
    }

    static void ShowMagnet()
    {
        PreviewScene.Open(World.Type.FIRE_LAIR);
        PreviewScene.LookAt(-14.2f, -8f, 28.4f, 16f);
        EffectRenderer effect = new GameObject("Particles").Add<EffectRenderer>(static made => made.Effect = "sphere_echo");
        effect.Transform.Position = new Vector2(-8f, -3f);
        effect.SetStartLifeTime(1.2f);
        effect.SetStartSpeed(12f);
        effect.SetEmissionCount(150f);
        effect.Play();
        // The magnet sits on a sprite at the far side from the particle source, so the pull shows
        // as a stream across the picture.
        AddSprite(new Vector2(8f, 3f)).Add<ParticlesMagnet>(static made => made._prefDelay = 0.2f).AddParticles(effect, maxParticles: -1);
    }

    static void ShowLabelsAndTiles()
    {
        Canvas.Build("Helpers", order: 0, static page =>
        {
            page.Shade(Color.Parse("#2b6470"), Color.Parse("#173f4b"), Fill());
            Rect stack = page.Place(Top(120f, 800f, 100f));
            // The black label is built first and shifted by a few units, so it lies behind the
            // amber one as its shadow. Both start empty, because DoubleText fills them in below.
            stack.Bold("", 80f, Middle().Moved(5f, 6f)).In(Color.Black);
            stack.Bold("", 80f, Middle()).In(Kit.Amber);
            DoubleText text = stack.GameObject.Add<DoubleText>();
            // Collects the labels from the object, so both must have been built by now.
            text.texts = [.. stack.GameObject.GetAllBelow<Label>()];
            text.SetText(G.lang.epic);
            AdventurePortalTileButton.Build(page, Middle().Moved(-130f, -80f), "icons/signs.svg#Leader", static () => { });
            // The same button with its effect hidden, beside the one that shows it.
            AdventurePortalTileButton.Build(page, Middle().Moved(130f, -80f), "icons/signs.svg#Leader", static () => { }).HideEffect();
            InfiniteScroll.Build(page, Bottom(80f, 1000f, 280f), "patterns.svg#sparks", new Vector2(-60f, 0f)).Init();
        });
    }

    static void ShowSoulsAndArrow(HeadlessGame game)
    {
        Vector2 origin = OpenLevel(game);
        for (int i = 0; i < 6; i++)
        {
            // These spheres form a row from 9 to 7 units left of the hero, 0.4 apart, while the
            // explosive ones below are spread around the hero by angle.
            Make(i).Spawn(origin + new Vector2(-9f + 0.4f * i, 5f), delay: 0f);
            Make(i).SpawnExplosive(origin + (30f * i).ToVector() * 3f, game.Hero);
        }
        InputMain.I!.navigateArrowTarget = new GameObject("Goal").Transform;
        // The goal is far to the right and above the hero, which gives the arrow a target to point
        // at beyond the nearby scene.
        InputMain.I.navigateArrowTarget.Position = origin + new Vector2(40f, 14f);

        // The remainder cycles through three sphere types, so six indexes show each type twice.
        static SoulSphere Make(int index) => Template.Find(SoulSphere.GetPath((SoulSphere.SphereType)(index % 3)))!.Make().Get<SoulSphere>()!;
    }

    static void ShowLevelEffects(HeadlessGame game)
    {
        // Loading the level comes first, because the magic and level controllers used below belong
        // to it.
        Vector2 origin = OpenLevel(game);
        MagicControl magics = MagicControl.I!;
        magics.Prepare(AddressLib.Level.hintLabel, owner: null, origin + new Vector2(-4f, 5f)).Execute(new HintLabel.HintParams(G.lang.tip));
        magics.Prepare(AddressLib.Level.hintLabel, owner: null, origin + new Vector2(4f, 5f)).Execute(new HintLabel.HintParams(G.lang.tip) { isBig = true });
        foreach (VFXFlash.SpriteType type in Enum.GetValues<VFXFlash.SpriteType>())
        {
            // Tweens are made anew for each flash, so no two flashes share an animation.
            AnimX[] tweens = VFXFlash.MakeTweens(0.6f, 1.5f, 2.5f, new ColorF(1f, 0.7f, 0.4f), TimeX.TimeLayer.HERO);
            // Flashes stand 4 units apart by enum number: value 0 is 8 units left of the hero and
            // value 3 is 4 units right.
            LevelController.I!.ShowFlashFX(origin + new Vector2(-8f + 4f * (int)type, 1f), tweens, type);
        }
        magics.Execute(SoulsParticles.kPath, owner: null, origin + new Vector2(3f, 1f));
        magics.Execute(AddressLib.Level.vfxOracleVision, owner: null, origin + new Vector2(9f, 1f));
        MagicSprite sprite = (MagicSprite)magics.Execute(AddressLib.Level.magicSprite, owner: null, origin + new Vector2(6f, 1f));
        // The sprite can be chosen only after Execute, which returns the object that shows it.
        sprite.spriteRenderer.Sprite = Shield;
        sprite.SetSortingOrder(GValues.sLayerSpellsFg);
        game.Hero.CreateLuckyVFX();
    }

    static void DragJoystick(HeadlessGame game)
    {
        OpenLevel(game);
        Vector2 screen = game.Host.Interface.ScreenSize;
        game.MovePointer(screen * new Vector2(0.2f, 0.65f));
        game.Send(new InputEvent(InputKind.Press, Key.MouseLeft));
        // The press must register at the first point, because the joystick's pull is measured from
        // there. On a 1000 by 500 screen the pointer goes from (200, 325) to (280, 315) and stays
        // pressed.
        game.PlayFrame();
        game.MovePointer(screen * new Vector2(0.28f, 0.63f));
    }

    /// <summary>Returns the hero's position in the first level.</summary>
    static Vector2 OpenLevel(HeadlessGame game)
    {
        game.WaitForBoot();
        // The test level is loaded from this shared meta, so it must be set before the load.
        G.levelMeta = G.levels[World.Type.BROKEN_WORLD].intro[0];
        SceneSwitch.LoadTestLevel();
        // Gives the level time to load and the hero time to appear, since the hero's position is
        // read next.
        game.Play(4);
        return game.Hero.Transform.Position;
    }

    static GameObject AddLine(Vector2 position, int points)
    {
        Line line = new GameObject("Line").Add<Line>();
        line.Transform.Position = position;
        // Creates the given number of points, all at zero. The component that the caller adds
        // gives them their shape, so the number decides how smooth the line is.
        line.Points = [.. new Vector2[points]];
        // The line tapers from 0.25 at its start to 0.05 at its end.
        line.Widths = [new WidthStop(0f, 0.25f), new WidthStop(1f, 0.05f)];
        return Sorted(line.GameObject);
    }

    static GameObject AddSprite(Vector2 position)
    {
        SpriteRenderer sprite = new GameObject("Sprite").Add<SpriteRenderer>(static made => made.Sprite = Shield);
        sprite.Transform.Position = position;
        return Sorted(sprite.GameObject);
    }

    static GameObject Sorted(GameObject visual)
    {
        // Without a common foreground layer these visuals could be drawn behind the world's
        // scenery.
        visual.Add<MeshRendererSortingOrder>(static order => order.prefSortingLayer = GValues.sLayerSpellsFg.name);
        return visual;
    }
}
