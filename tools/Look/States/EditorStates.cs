/*
 * Reaches states of the level editor and the level list by scripted clicks, drags and direct edits
 * on a headless game. InEditor boots the game, opens the first Broken World level and runs its
 * steps in order, so a later step can rely on what an earlier one selected or opened. ShowWorld
 * and ShowAllObjects open the editor themselves, and the list states go through the menu. The
 * helpers use the current instances of CanvasMapMaker, LevelMakerCamera and MenuController without
 * a null check, so the matching page must be open first.
 */
using static Brimquaver.Level.LevelObject;

namespace Look;

/// <summary>The level editor with its panels and windows, and the level list.</summary>
sealed class EditorStates : IStateSet
{
    /// <summary>
    /// The range test on the worlds leaves out negative members and COUNT, which have no levels to
    /// show here.
    /// </summary>
    public IEnumerable<LookState> States =>
    [
        InEditor("Layout", static _ => { }),
        InEditor("Enemies", static game => game.Click(G.lang.editorEnemies)),
        InEditor("Objects", static game => game.Click(G.lang.editorObjects)),
        InEditor("Logic", static game => game.Click(G.lang.editorLogic)),
        InEditor("Dragging", DragEnemy),
        InEditor("Selected ground", static _ => Select(LevelObjectType.BROKEN_WORLD_LAYOUT_BIG_TILE)),
        InEditor("Properties, enemy", static game => game.Place(G.lang.editorEnemies, "Ancient Warrior", new Vector2(-2.5f, 1.5f), index: 1)),
        InEditor("Properties, portal", static _ => Select(LevelObjectType.NPC_PORTAL)),
        InEditor("Properties, dev mark", static game => game.Place(G.lang.editorLogic, "Dev Mark", new Vector2(-2f, 2f))),
        InEditor("Properties, level portal", static _ => Select(LevelObjectType.LEVEL_ENTER_PORTAL)),
        InEditor("Actions, none", static game => OpenActions(game, LevelObjectType.LEVEL_ENTER_PORTAL)),
        InEditor("Actions, two rows", ShowTwoActions),
        InEditor("Actions, drop-down", ShowTwoActions, static game => game.Click("NPC Portal => Start Phase")),
        InEditor("Actions, picking", ShowTwoActions, static game => game.Click("Target")),
        InEditor("Portal, sequence", ShowPhases),
        InEditor("Portal, chooser", ShowPhases, static game => game.Click("Witch")),
        InEditor("Portal, count", ShowPhases, static game => game.Click("Witch"), static game => game.Click("Void Bringer", 2)),
        InEditor("Portal, gap", ShowPhases, static game => game.Click("Clock")),
        .. Enum.GetValues<World.Type>().Where(static world => world is >= 0 and < World.Type.COUNT)
            .Select(static world => new LookState($"Editor/World {World.GetAbbreviation(world)}", game => ShowWorld(game, world))),
        new LookState("Editor/All objects", ShowAllObjects),
        LookState.InMenu("Menu/Levels", null, static _ => OpenList()),
        LookState.InMenu("Menu/Levels, empty", static () => G.levels.Remove(World.Type.FIRE_LAIR), static _ => OpenList().ShowPage(World.Type.FIRE_LAIR)),
        LookState.InMenu("Menu/Levels, player-made", null, DuplicateFirstLevel, moment: 2.5f),
    ];

    /// <summary>A state that starts from the first level of the game.</summary>
    static LookState InEditor(string name, params Action<HeadlessGame>[] steps)
    {
        return new LookState($"Editor/{name}", game =>
        {
            game.WaitForBoot();
            game.OpenEditor(G.levels[World.Type.BROKEN_WORLD].intro[0]);
            LevelMakerCamera.I!.Pan(new Vector2(8f, 0.5f));
            foreach (Action<HeadlessGame> step in steps)
            {
                // Time passes before a step, not after it, so the editor can respond to being
                // opened or to the previous step.
                game.Play(0.2);
                step(game);
            }
        });
    }

    static LevelObject Select(LevelObjectType type)
    {
        // First throws if the open level has no object of this type, so these states depend on
        // what the level contains.
        CanvasMapMaker.I!.SelectLevelObject(CanvasMapMaker.I.Objects.All.First(lo => lo.prefType == type));
        return CanvasMapMaker.I.Selected!;
    }

    static void DragEnemy(HeadlessGame game)
    {
        game.Click(G.lang.editorEnemies);
        game.MovePointer(game.Locate("Witch", 2));
        game.Send(new InputEvent(InputKind.Press, Key.MouseLeft));
        // This frame lets the press register over the palette entry before the pointer moves away.
        // No release follows, so the enemy is still being dragged when the state is shown.
        game.PlayFrame();
        game.MovePointer(game.PixelOf(new Vector2(1f, 1.5f)));
    }

    static void OpenActions(HeadlessGame game, LevelObjectType type)
    {
        Select(type);
        // The button belongs to the selected object, so the selection gets a frame to show before
        // the click.
        game.PlayFrame();
        game.Click(G.lang.editorActions);
    }

    static void ShowTwoActions(HeadlessGame game)
    {
        List<LevelAction> actions = Select(LevelObjectType.NPC_PORTAL).GetLevelActions("on_phase_cleared");
        // Keeps the first action, so that adding one gives exactly two. The list must not be
        // empty, because a count of -1 makes RemoveRange throw.
        actions.RemoveRange(1, actions.Count - 1);
        LevelAction hide = LibLevelAction.I.MakeAction("lo", kActIdSetActive)!;
        hide.TargetTypeV = LevelAction.TargetType.STATIC_ID;
        hide.input.targetId.v = 7;
        actions.Add(hide);
        OpenActions(game, LevelObjectType.NPC_PORTAL);
    }

    static void ShowPhases(HeadlessGame game)
    {
        NPCPortal.Sequence sequence = ((NPCPortal)Select(LevelObjectType.NPC_PORTAL)).phases[0].sequence.v;
        // The extra enemies and gaps go in before the click below, so the phases window opens on
        // the longer sequence.
        sequence.npcInfos.AddRange([new() { level = { v = 2 } }, new() { NpcType = LevelObjectType.NPC_BOSS_FROST_GIANT }]);
        sequence.gaps.AddRange([5, 12]);
        game.PlayFrame();
        game.Click(G.lang.editorPhases);
    }

    static void ShowWorld(HeadlessGame game, World.Type world)
    {
        game.WaitForBoot();
        // Takes the first level with a negative world index and throws if the world has none.
        game.OpenEditor(CanvasLevels.GetLevels(world).First(static level => level.WorldIndex < 0));
        LevelMakerCamera.I!.Zoom(4f);
    }

    /// <summary>Places one object of every palette type, in rows.</summary>
    static void ShowAllObjects(HeadlessGame game)
    {
        const int Columns = 10;
        game.WaitForBoot();
        game.OpenEditor();
        LevelMakerCamera.I!.Zoom(6f);
        // The tabs are flattened and reduced to one entry per object type before indexing, so
        // duplicates leave no holes in the grid.
        foreach ((int i, BottomPanelButton.Info entry) in BottomPanel.MakeTabs(World.Type.BROKEN_WORLD).SelectMany(static tab => tab).DistinctBy(static entry => entry.objType).Index())
        {
            // Dropping an entry without a pointer leaves the new object selected, and the next
            // line relies on that to move it.
            CanvasMapMaker.I!.OnBottomPanelDraggedObject(entry, pointer: null);
            // Ten objects fill a row, 4.8 apart, and rows are 6 apart going down. Entry 23 is in
            // column 3 of row 2, at (-7.1, -5).
            CanvasMapMaker.I.Selected!.Transform.Position = new Vector2(i % Columns * 4.8f - 21.5f, 7f - i / Columns * 6f);
        }
        // Without this the last object would still be shown as selected.
        CanvasMapMaker.I!.SelectLevelObject(null);
    }

    static CanvasLevels OpenList()
    {
        MenuController.I!.ShowNextPage(CanvasLevels.I!);
        return CanvasLevels.I!;
    }

    static void DuplicateFirstLevel(HeadlessGame game)
    {
        OpenList();
        // The list page needs a moment to appear before its button can be clicked.
        game.Play(0.2);
        game.Click("Duplicate");
    }
}
