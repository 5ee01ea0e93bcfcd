/*
 * Operates the editor's windows by their visible captions and compares what they show with the
 * data of the placed objects. The constructor opens the editor in the game that the field
 * initializer has started, so each case begins with an empty level. ClickAll does most of the
 * work: a caption that is not on screen when its turn comes breaks the test, so the lists of
 * captions are checks as well. Accept fills in slider dialogs, and AssertTimeline reads the
 * portal's sequence back as one line.
 */
namespace Brimquaver.Editor.Tests;

/// <summary>The properties panel, the actions window and the portal window.</summary>
public sealed class EditorWindowTests : IDisposable
{
    readonly HeadlessGame _game = HeadlessGame.InMenu();

    public EditorWindowTests() => _game.OpenEditor();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("Layout", "Platform", "Enabled|Disabled|Spawn: 10%|Spawn: 25%|Spawn: 33%|Spawn: 50%|Enabled")]
    [InlineData("Logic", "Dev Mark", "UNKNOWN|BUNDLE_LEFT_LAND|BUNDLE_RIGHT_LAND|BUNDLE_CENTER|UNKNOWN")]
    [InlineData("Logic", "Exit Portal", "Adventure|Boss fight|Hunting|Endless|???|Adventure")]
    [InlineData("Enemies", "Portal", "Start phase: 0|Start phase: <none>|Start phase: 0")]
    public void ASettingShowsItsValueAndCyclesThroughTheOthers(string tab, string entry, string labels)
    {
        _game.Place(tab, entry, Vector2.Zero);
        // Each click on the shown value moves on to the next, so the order matters. The last
        // caption repeats the first, which proves that the cycle closes.
        ClickAll(labels.Split('|'));
    }

    [Fact]
    public void AnActionGetsATargetByClickingIt()
    {
        LevelObject portal = _game.Place("Enemies", "Portal", new Vector2(-5f, 0f));
        _game.Place("Logic", "Wall", new Vector2(0f, 2f));
        LevelObject zone = _game.Place("Logic", "Trigger Region", new Vector2(3f, 0f));
        // Trash clears the action that is already there, so the one added by Plus is the single
        // one found below. Clicking the target kind goes from SELF over TRIGGER to a target by id,
        // which is not set yet.
        ClickAll("Actions", "Trash", "Plus", "Target: SELF", "Target: TRIGGER", "<not found>");
        // Empty ground is no valid target, so the editor goes on asking.
        _game.ClickAt(_game.PixelOf(new Vector2(-9f, 2f)));
        Assert.Contains("Click the target", _game.Texts);
        _game.ClickAt(_game.PixelOf(portal.Transform.Position));
        ClickAll("Object => Destroy", "NPC Portal => Start Phase");
        LevelAction action = Assert.Single(zone.GetLevelActions("on_entered"));
        Assert.Equal(("start_phase", portal.loadId.v), (action.ActId, action.input.targetId.v));
        Assert.Contains("Set to [0]", _game.Texts);

        // A wall has no phases, and the catalog does not list its class.
        _game.Click("Portal [1]");
        _game.ClickAt(_game.PixelOf(new Vector2(0f, 2f)));
        ClickAll("Object => Destroy", "Object => Set Active", "No", "Wall [2]");
        Assert.Equal(("set_active", true), (action.ActId, action.input.vb.v));
        // Picking the object that owns the action stores SELF instead of its id.
        _game.ClickAt(_game.PixelOf(zone.Transform.Position));
        Assert.Equal(LevelAction.TargetType.SELF, action.TargetTypeV);
    }

    [Fact]
    public void LookingAtActionsDoesNotChangeThem()
    {
        LevelObject zone = _game.Place("Logic", "Trigger Region", Vector2.Zero);
        zone.LoadJson(JsonValue.Parse("""
            {"id":1,"actions":[
            {"tt":2,"max_calls":8,"obj_id":"npc_portal","act_id":"start_phase","in":{"id":99,"i":7}},
            {"tt":1,"max_calls":-4,"obj_id":"anc_warrior","act_id":"jump"},
            {"tt":0,"obj_id":"gone","act_id":"unknown"}]}
            """));
        // Taken after loading, so only changes made by the window count. The data holds values
        // that the window cannot show as they are, such as a missing target 99; it displays 5 for
        // the maximum calls, a number stored nowhere.
        string before = zone.Raw().ToString();
        ClickAll("Actions");
        Assert.Contains("Max calls [5]", _game.Texts);
        Assert.Contains("Ancient Warrior => Jump", _game.Texts);
        ClickAll("OK");
        Assert.Equal(before, zone.Raw().ToString());
    }

    [Fact]
    public void TheTimelineFollowsEveryEdit()
    {
        NPCPortal portal = (NPCPortal)_game.Place("Enemies", "Portal", Vector2.Zero);
        ClickAll("Phases", "Witch");
        Assert.Equal(13 * 5 + 13, HeadlessGame.FindAll<PortalNPCButton>().Count);
        ClickAll("Ancient Warrior");
        Accept(3, 4);
        ClickAll("Enemies", "Void Bringer");
        Accept(1, 5);
        // Three warriors at 4 seconds each fill 12 seconds, so the group from 0:05 ends at 0:17; a
        // wait of 5 seconds puts the next group at 0:22.
        AssertTimeline("[0:00] 0:05 [0:05] 0:04 x 3 [0:17] 0:05 [0:22] 0:05 x 1");
        _game.Click("[0:17]");
        Accept(60);
        // The longer wait moves only what follows it: 17 + 60 = 77 seconds, which is 1:17.
        AssertTimeline("[0:00] 0:05 [0:05] 0:04 x 3 [0:17] 1:00 [1:17] 0:05 x 1");
        ClickAll("Trash");
        // The first wait goes together with its warriors, and the rest moves up to 0:00.
        AssertTimeline("[0:00] 1:00 [1:00] 0:05 x 1");
        Assert.Equal(LevelObjectType.NPC_VOID_BRINGER, Assert.Single(portal.phases[0].sequence.v.npcInfos).NpcType);
    }

    [Theory]
    [InlineData(2, 0, 1)]
    [InlineData(1, 0, 0)]
    [InlineData(0, 1, 0)]
    [InlineData(2, 2, 1)]
    [InlineData(-1, 0, -1)]
    public void RemovingAPhaseKeepsTheStartPhase(int start, int removed, int expected)
    {
        NPCPortal portal = (NPCPortal)_game.Place("Enemies", "Portal", Vector2.Zero);
        ClickAll("Phases", "Plus", "Plus");
        portal.startPhaseInd.v = start;
        // One click leads from the phase added last round to index 0, so index n takes n + 1
        // clicks. Removing 0 shifts a start of 2 to 1, removing the start phase 2 itself falls
        // back to 1, and -1 for none stays.
        ClickAll([.. Enumerable.Repeat("ArrowRight", removed + 1), "Minus"]);
        Assert.Equal((2, expected), (portal.phases.Count, portal.startPhaseInd.v));
    }

    [Theory]
    [InlineData("Enemies", "Witch")]
    [InlineData("Layout", "Ground")]
    public void AnIdleEditorDoesNotAllocate(string tab, string selected)
    {
        _game.Place(tab, selected, Vector2.Zero);
        _game.Play(2);
        long[] allocated = new long[61];
        for (int frame = 0; frame < allocated.Length; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            _game.PlayFrame();
            _game.Host.Draw();
            allocated[frame] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        // Takes the median, index 30 of 61 sorted values, so allocations in a few single frames do
        // not fail the test.
        Assert.Equal(0, allocated.Order().ElementAt(allocated.Length / 2));
    }

    /// <summary>Sets the sliders of the open dialog with the mouse, and clicks OK.</summary>
    void Accept(params int[] values)
    {
        _game.Play(0.2);
        // Values go to the sliders in the order they are found.
        foreach ((Slider slider, int value) in HeadlessGame.FindAll<Slider>().Zip(values))
        {
            float share = (value - slider.Min) / (slider.Max - slider.Min);
            // Measures from the middle of the slider: on a range from 1 to 5, the value 3 has
            // share 0.5 and offset 0. The 2 pixels less keep both ends one pixel inside.
            _game.ClickAt(_game.PixelOf(slider.Rect) + new Vector2((share - 0.5f) * (slider.Rect.ScreenBox.Width - 2f), 0f));
        }
        ClickAll("OK");
    }

    void ClickAll(params string[] captions)
    {
        foreach (string caption in captions)
        {
            _game.Click(caption);
            _game.Play(0.1);
        }
    }

    static void AssertTimeline(string expected)
    {
        List<Label> labels = HeadlessGame.FindAll<PortalSequencePanel>()[0].GameObject.GetAllBelow<Label>(activeOnly: true);
        Assert.Equal(expected, string.Join(' ', labels.Select(static label => label.Text)));
    }
}
