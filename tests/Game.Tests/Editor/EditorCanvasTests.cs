/*
 * Drives the level editor with simulated clicks, drags and key presses, then reads the outcome
 * from the CanvasMapMaker, LevelMakerCamera and LevelMakerController singletons. The test
 * framework makes a new instance of the class for each case, so the field starts a fresh game and
 * Dispose ends it. A test opens the editor before it touches Editor or Camera, acts through the
 * game helper and plays some game time where the editor needs frames to react. Placing an object
 * also selects it, and many steps rely on that selection.
 */
namespace Brimquaver.Editor.Tests;

/// <summary>Placing, selecting and moving objects with real mouse and key events.</summary>
public sealed class EditorCanvasTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    /// <summary>
    /// Looked up on each use, so it yields the editor that the test has opened since the game
    /// started.
    /// </summary>
    static CanvasMapMaker Editor => CanvasMapMaker.I!;

    static LevelMakerCamera Camera => LevelMakerCamera.I!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(World.Type.BROKEN_WORLD, 4)]
    [InlineData(World.Type.FIRE_LAIR, 1)]
    [InlineData(World.Type.ASCENDED_SKY, 1)]
    [InlineData(World.Type.FROZEN_FRENZY, 1)]
    [InlineData(World.Type.MIRROR_SANDS, 1)]
    [InlineData(World.Type.EDGE, 1)]
    public void EveryPaletteEntryCanBePlacedSelectedMovedDuplicatedAndRemoved(World.Type world, int tabCount)
    {
        _game.OpenEditor(world);
        string[] tabs = ["Layout", "Enemies", "Objects", "Logic"];
        // Zip stops at the shorter sequence, so a tabCount of 1 checks just the Layout tab of that
        // world, while 4 walks through all four names.
        foreach ((string tab, List<BottomPanelButton.Info> entries) in tabs.Take(tabCount).Zip(BottomPanel.MakeTabs(world)))
        {
            _game.Click(tab);
            List<BottomPanelButton> cards = HeadlessGame.FindAll<BottomPanelButton>();
            Assert.Equal(entries, cards.Select(static card => card.Entry));
            // Exercise leaves the canvas empty, which the next card needs for its Assert.Single.
            cards.ForEach(Exercise);
        }
    }

    /// <summary>Bosses, guardians and the Edge's floor are not in the palette, but a file may hold them.</summary>
    [Fact]
    public void EveryTypeOfAFileStandsStillAndCanBeDuplicated()
    {
        List<LevelObjectType> types = [.. LevelObject.kTypeInfoMap.Where(static entry => entry.Value.mmIconPath != "").Select(static entry => entry.Key)];
        // Ids count from 1 in the order of the types, and all records share the origin, so a later
        // position check needs no table of places.
        string records = string.Join(',', types.Select(static (type, i) => $$"""{"id":{{i + 1}},"type":{{(int)type}},"pos":"0,0"}"""));
        _game.OpenEditor(CustomLevels.Save(new LevelMeta { isTemp = true }, JsonValue.Parse($$"""{"level_objects":[{{records}}]}""")));
        // Three seconds give physics or behaviour time to move something; the next line then
        // demands the exact origin and the order of the file.
        _game.Play(3);
        Assert.Equal(types, Editor.Objects.All.Where(static lo => lo.Transform.Position == Vector2.Zero).Select(static lo => lo.prefType));
        // The copy of the list is needed because duplicating adds to the collection during the
        // loop.
        foreach (LevelObject lo in Editor.Objects.All.ToList())
        {
            Editor.SelectLevelObject(lo);
            Editor.OnDuplicateObjBtnClicked();
        }
        _game.Play(0.2);
        _game.Host.Draw();
        // Two types gain no copy, in line with Exercise, where duplicating a LevelPortal leaves
        // one object. With 10 types the total would be 10 + 8 = 18.
        Assert.Equal(2 * types.Count - 2, Editor.Objects.All.Count);
    }

    [Fact]
    public void TheLevelPortalsAreMovedInsteadOfPlacedTwice()
    {
        _game.OpenEditor();
        LevelObject first = _game.Place("Logic", "Enter Portal", new Vector2(1.3f, -0.1f));
        // Both expected coordinates are centres of half-unit cells around the drop point: 1.3 lies
        // between 1 and 1.5, and -0.1 between -0.5 and 0.
        Assert.Equal(new Vector2(1.25f, -0.25f), first.Transform.Position);
        Assert.Same(first, _game.Place("Logic", "Enter Portal", new Vector2(-4.1f, 1.1f)));
        Assert.Single(Editor.Objects.All);
        _game.Press(Key.Delete);
        // The first portal had id 1 and the second placement only moved it, so the next free id is
        // 2; deleting does not give an id back.
        Assert.Equal(2, _game.Place("Logic", "Enter Portal", Vector2.Zero).loadId.v);
    }

    [Fact]
    public void AClickPicksTheHigherLayerAndThenTheObjectSelectedLast()
    {
        _game.OpenEditor();
        LevelObject witch = _game.Place("Enemies", "Witch", new Vector2(-6f, 1f));
        LevelObject warrior = _game.Place("Enemies", "Ancient Warrior", new Vector2(-3f, 1f));
        LevelObject mark = _game.Place("Logic", "Dev Mark", new Vector2(-4.5f, 2.5f));
        _game.Place("Logic", "Bundle", new Vector2(-4.5f, 1f));
        Vector2 overlap = new(-4.5f, 0f);
        // The witch and the warrior both cover this point. The warrior was placed, and so
        // selected, after the witch and wins; the bundle was selected later still but loses by its
        // layer.
        Assert.Same(warrior, ClickOn(overlap));
        // This point hits the witch alone. Selecting her here is what turns the result of the next
        // click on the overlap.
        Assert.Same(witch, ClickOn(new Vector2(-8f, 1f)));
        Assert.Same(witch, ClickOn(overlap));
        Assert.Same(mark, ClickOn(mark.Transform.Position));
        Assert.Null(ClickOn(new Vector2(3f, 1f)));
    }

    /// <summary>Also covers low props, which lie inside the rectangle of their ground, and objects that were culled.</summary>
    [Fact]
    public void EveryObjectOfTheFirstLevelCanBeClickedWithoutMovingIt()
    {
        _game.OpenEditor(G.levels[World.Type.BROKEN_WORLD].intro[0]);
        foreach (LevelObject lo in Editor.Objects.All.Where(static lo => lo is not LevelLayoutTile))
        {
            Vector2 position = lo.Transform.Position;
            // Brings the object into view, and the short play lets culling switch it on again
            // before the click.
            Camera.SetPos(position);
            _game.Play(0.05);
            Assert.True(lo.GameObject.IsActive);
            Assert.Same(lo, ClickOn(CenterOf(lo)));
            // The second click presses on an object that is already selected, which must neither
            // pick a neighbour nor count as a drag.
            Assert.Same(lo, ClickOn(CenterOf(lo)));
            Assert.Equal(position, lo.Transform.Position);
        }
    }

    [Fact]
    public void TheViewPansZoomsAndScrollsAtTheEdge()
    {
        _game.OpenEditor();
        _game.Drag(_game.PixelOf(Vector2.Zero), _game.PixelOf(new Vector2(-2f, 0f)), 0.2);
        Assert.Equal(4f, Camera.Transform.Position.X, 0.01f);

        _game.Click("Logic");
        _game.MovePointer(_game.Locate("Wall"));
        // A bare press keeps the card held while the view scrolls; Drag would release it at the
        // end of its path.
        _game.Send(new InputEvent(InputKind.Press, Key.MouseLeft));
        _game.Play(0.5);
        // The left edge at half height is away from the top and bottom edges, so only X may
        // change: from 4 to about -12 in one second.
        _game.MovePointer(new Vector2(0f, _game.Host.Interface.ScreenSize.Y / 2f));
        _game.Play(1);
        Assert.Equal(0f, Camera.Transform.Position.Y, 0.01f);
        Assert.Equal(-12f, Camera.Transform.Position.X, 0.3f);
        _game.Send(new InputEvent(InputKind.Release, Key.MouseLeft));

        for (int i = 0; i < 12; i++)
        {
            _game.Press(Key.Equals);
        }
        // Compared without tolerance after twelve zoom steps, so a change to the step size or the
        // closest zoom shows up here.
        Assert.Equal(3f, Camera.cameraExtents.Y);
    }

    [Fact]
    public void LeavingAsksOnlyWhenThereAreUnsavedChanges()
    {
        _game.OpenEditor();
        _game.Place("Layout", "Ground", Vector2.Zero);
        // The first Escape only clears the selection left by placing. The second one asks, and the
        // third closes the question and stays in the editor, so that Save can be clicked.
        _game.Press(Key.Escape);
        Assert.Null(Editor.Selected);
        _game.Press(Key.Escape);
        _game.Play(0.5);
        Assert.Contains("Discard unsaved changes?", _game.Texts);
        _game.Press(Key.Escape);
        _game.Play(0.5);
        _game.Click("Save");
        _game.Press(Key.Escape);
        Assert.True(_game.WaitUntil(() => _game.SceneName == SceneSwitch.kSceneMenu, 2));
    }

    [Fact]
    public void PlaySaysWhatAFirstLevelNeeds()
    {
        _game.OpenEditor();
        _game.Place("Layout", "Ground", new Vector2(0f, -2f));
        _game.Click("Save");
        _game.Click("Play");
        // The missing portal is reported although the level has just been saved. Once a portal is
        // there, the unsaved change it caused is the next obstacle.
        Assert.Contains("Place an enter portal first", _game.Texts);

        // The tab with the portal is open now.
        _game.Drag(_game.Locate("Enter Portal"), _game.PixelOf(new Vector2(0f, 1.65f)), 0.3);
        _game.Click("Play");
        Assert.Contains("Save the level first", _game.Texts);
        _game.Click("Save");
        _game.Click("Play");
        Assert.True(_game.WaitUntil(static () => LevelController.I?.hero != null, 6));
    }

    /// <summary>In the same place, the ground would bury the hero and the enemy, and the portals would hide each other.</summary>
    [Theory]
    [InlineData("", "Layout/Ground", "Logic/Enter Portal", "Logic/Exit Portal", "Enemies/Ancient Warrior")]
    [InlineData("", "Enemies/Ancient Warrior", "Logic/Exit Portal", "Logic/Enter Portal", "Layout/Ground")]
    [InlineData("brw_hunt_1", "Layout/Ground", "Logic/Enter Portal", "Logic/Exit Portal")]
    public void ALevelThatIsClickedTogetherCanBePlayed(string level, params string[] cards)
    {
        // A name that matches no level of the world opens a new temporary level instead.
        _game.OpenEditor(CanvasLevels.GetLevels(World.Type.BROKEN_WORLD).Find(meta => meta.baseFileName == level) ?? new LevelMeta { isTemp = true });
        foreach (string card in cards)
        {
            _game.Click(card.Split('/')[0]);
            // A plain click on a card, without a drag, lets the editor choose the place; the click
            // on the object then proves that nothing covers it there.
            _game.Click(card.Split('/')[1]);
            LevelObject placed = Editor.Selected!;
            Assert.Same(placed, ClickOn(placed.Transform.Position));
        }
        Assert.Single(Editor.Objects.All.OfType<LevelPortal>().Select(static portal => portal.Transform.Position.Y).Distinct());
        _game.Click("Save");
        _game.Click("Play");
        Assert.True(_game.WaitUntil(static () => LevelController.I?.hero != null, 6));
        int falls = 0;
        // Counts only damage whose owner has no unit, so blows from enemies do not fail the test.
        _game.Hero.delOnDamageTaken += (info, _, _) => falls += info.owner.Unit == null ? 1 : 0;
        _game.Play(4);
        Assert.Equal((true, 0), (_game.Hero.GPhysics!.IsGrounded, falls));
        Assert.All(HeadlessGame.FindAll<NPC>(), enemy => Assert.True(enemy.Center().Y > _game.Feet));
    }

    [Fact]
    public void ClosingTheWindowAsksOnlyWhenThereAreUnsavedChanges()
    {
        _game.OpenEditor();
        Assert.True(GameProcess.CanClose());
        _game.Place("Layout", "Ground", Vector2.Zero);
        // A refusal also opens the question. Escape dismisses it, so the next call refuses again;
        // a call while the question is open is allowed.
        Assert.False(GameProcess.CanClose());
        _game.Play(0.5);
        _game.Press(Key.Escape);
        _game.Play(0.5);
        Assert.False(GameProcess.CanClose());
        _game.Play(0.5);
        Assert.True(GameProcess.CanClose());
        // CanClose only answers and does not end the process; the Quit button does.
        Assert.False(_game.Host.Process.IsOver);
        _game.Click("Quit");
        Assert.True(_game.Host.Process.IsOver);
    }

    /// <summary>The level has no entry portal, and an endless level spawns no hero even with one.</summary>
    [Theory]
    [InlineData(LevelMeta.ModeType.SURVIVAL)]
    [InlineData(LevelMeta.ModeType.BOSS)]
    [InlineData(LevelMeta.ModeType.HUNTING)]
    [InlineData(LevelMeta.ModeType.ENDLESS)]
    [InlineData(LevelMeta.ModeType.TRY_HERO)]
    public void ATestRunOfAnEmptyLevelCanBeLeft(LevelMeta.ModeType mode)
    {
        G.levelContext.huntingType = LibHunting.Type.OBELISK;
        _game.OpenEditor(new LevelMeta { isTemp = true, Mode = mode });
        _game.Click("Save");
        // Started directly because the Play button turns down a level without an entry portal.
        LevelMakerController.StartTestRun(G.levelMeta!);
        _game.Play(2);
        Assert.Equal(mode == LevelMeta.ModeType.BOSS, LevelController.I is BossLevelController);
        _game.Press(Key.Escape);
        _game.Play(0.5);
        // In endless mode Escape alone does not leave the run, so Quit has to be clicked as well.
        if (mode == LevelMeta.ModeType.ENDLESS)
        {
            _game.Click("Quit");
        }
        Assert.True(_game.WaitUntil(() => _game.SceneName == SceneSwitch.kSceneMenu, 5));
    }

    /// <summary>
    /// Uses the selection rectangle, since its centre can differ from the transform's position. It
    /// is computed anew on each call and so follows a moved object.
    /// </summary>
    static Vector2 CenterOf(LevelObject lo)
    {
        System.Drawing.RectangleF rect = lo.GetMMSelectionRect();
        return new Vector2(rect.X + rect.Width / 2f, rect.Y + rect.Height / 2f);
    }

    /// <summary>
    /// Leaves out the fields in which a copy may differ, so that original and copy can be compared
    /// as text.
    /// </summary>
    static string WithoutIdAndPosition(LevelObject lo) => string.Join(",", lo.Raw().Fields.Where(static field => field.Key is not ("id" or "pos" or "objs")));

    /// <summary>
    /// Returns null when the click hits nothing. The click changes the selection, and with it which
    /// object wins a later click on an overlap.
    /// </summary>
    LevelObject? ClickOn(Vector2 point)
    {
        _game.ClickAt(_game.PixelOf(point));
        return Editor.Selected;
    }

    /// <summary>
    /// Needs an empty canvas and the open tab of the card, and leaves the canvas empty again.
    /// </summary>
    void Exercise(BottomPanelButton card)
    {
        card.GameObject.GetAbove<ScrollView>()!.Reveal(card.Rect);
        _game.Drag(_game.PixelOf(card.Rect), _game.PixelOf(Camera.Transform.Position), 0.05);
        LevelObject lo = Assert.Single(Editor.Objects.All);
        Assert.Equal(card.Entry.objType, lo.prefType);
        // A card without a level and an object without the field both count as 0.
        Assert.Equal((card.Entry as BottomPanelButton.NPCInfo)?.level ?? 0, lo.Raw().GetInt("level", 0));
        Assert.Contains(lo.GameObject.GetAllBelow<Visual>(activeOnly: true), static visual => visual is SkeletonAnimation or EditorMarker or SpriteRenderer { Sprite: not null });
        _game.Host.Draw();

        // Placing has selected the object, so without this the click could pass without hitting
        // anything.
        Editor.SelectLevelObject(null);
        Assert.Same(lo, ClickOn(CenterOf(lo)));
        Vector2 goal = lo.Transform.Position - new Vector2(2f, 0f);
        _game.Drag(_game.PixelOf(CenterOf(lo)), _game.PixelOf(CenterOf(lo) - new Vector2(2f, 0f)), 0.05);
        _game.Play(0.3);
        Assert.Equal(goal, lo.Transform.Position);

        // Control is sent as separate press and release events because it must stay down while D
        // is pressed.
        _game.Send(new InputEvent(InputKind.Press, Key.LeftControl));
        _game.Press(Key.D);
        _game.Send(new InputEvent(InputKind.Release, Key.LeftControl));
        Assert.Equal(lo is LevelPortal ? 1 : 2, Editor.Objects.All.Count);
        Assert.Equal(WithoutIdAndPosition(lo), WithoutIdAndPosition(Editor.Selected!));
        Assert.Equal(Editor.Objects.All.Count, LevelMakerController.I!.LoadedLevelObjectsMap.Count);

        _game.Click("Trash");
        // Trash removed the copy, or the portal itself as it has no copy. In that case null is
        // selected here, and Delete must cope with an empty selection.
        Editor.SelectLevelObject(Editor.Objects.All.FirstOrDefault());
        _game.Press(Key.Delete);
        Assert.Empty(Editor.Objects.All);
        Assert.Empty(LevelMakerController.I.LoadedLevelObjectsMap);
    }
}
