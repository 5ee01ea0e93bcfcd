/*
 * Draws one phase as a row of alternating gap and enemy buttons, and edits its entries and gaps.
 * Load must come first, because everything else works on the sequence it stores. Each edit evens
 * out the two lists, changes them at the same index and then calls UpdateStartTimes, which
 * recomputes all start times from zero. Clicks on a gap or an enemy are only reported by index,
 * while removal is handled here.
 */
using static Engine.Ui.Spot;

namespace Brimquaver.Editor;

/// <summary>Shows a phase as a timeline: for each entry a gap button and an enemy button, each with its start time.</summary>
public sealed class PortalSequencePanel : Component
{
    public const float kCardHeight = 380f;

    /// <summary>The delay before a new group, in seconds.</summary>
    const int _kNewGap = 5;

    /// <summary>Raised with the index of the entry.</summary>
    public Action<int>? onNpcClicked;
    public Action<int>? onTimeGapClicked;

    readonly List<PortalNPCSequenceButton> _npcSequenceButtons = [];
    readonly List<PortalTimeGapButton> _sequenceGapsButtons = [];
    ScrollView _scroll = null!;
    /// <summary>
    /// The portal's own object and not a copy, so edits here change the portal directly.
    /// </summary>
    NPCPortal.Sequence _sequence = null!;

    public static PortalSequencePanel Build(Rect parent)
    {
        ScrollView scroll = parent.Scroll(Fill(8f), static view => view.Place(Left(0f)).InRow(10f, new Edges(20f, 0f)));
        PortalSequencePanel panel = scroll.GameObject.Add<PortalSequencePanel>();
        panel._scroll = scroll;
        return panel;
    }

    /// <summary>
    /// Pads the seconds but not the minutes: 75 gives "1:15" and 3600 gives "60:00".
    /// </summary>
    public static string TimeToString(int seconds) => $"{seconds / 60}:{seconds % 60:00}";

    public static string StartTimeToString(int seconds) => $"[{TimeToString(seconds)}]";

    public static string PeriodToString(int period, int count) => $"{TimeToString(period)} x {count}";

    public static string NpcPeriodToString(NPCPortal.NPCInSequence entry) => PeriodToString(entry.period.v, entry.count.v);

    public void Load(NPCPortal.Sequence sequence)
    {
        _sequence = sequence;
        UpdateStartTimes();
        _scroll.Offset = Vector2.Zero;
    }

    /// <summary>Appends an entry after the standard gap, and scrolls to it.</summary>
    public void Add(NPCPortal.NPCInSequence entry)
    {
        // Has to run before the entry is added. Afterwards it would already supply a gap for the
        // new entry, and the Add below would leave one too many.
        MatchGapsToEntries();
        _sequence.npcInfos.Add(entry);
        _sequence.gaps.Add(_kNewGap);
        UpdateStartTimes();
        // Lays out the new buttons first, so that the scroll to the end takes the added width into
        // account.
        _scroll.Content.Arrange();
        _scroll.Position = Vector2.One;
    }

    public void SetGap(int index, int seconds)
    {
        MatchGapsToEntries();
        _sequence.gaps[index] = seconds;
        UpdateStartTimes();
    }

    /// <summary>
    /// Removes the gap in front of the entry along with it, so later entries keep their own gaps
    /// and just start earlier.
    /// </summary>
    public void OnNpcRemoveClicked(int index)
    {
        MatchGapsToEntries();
        _sequence.npcInfos.RemoveAt(index);
        _sequence.gaps.RemoveAt(index);
        UpdateStartTimes();
    }

    /// <summary>Refreshes all buttons from the sequence.</summary>
    public void UpdateStartTimes()
    {
        int count = _sequence.npcInfos.Count;
        // The callbacks capture the position, so button i serves whichever entry is now at i.
        _sequenceGapsButtons.ShowFirst(count, index => PortalTimeGapButton.Build(_scroll.Content, () => onTimeGapClicked?.Invoke(index)));
        _npcSequenceButtons.ShowFirst(
            count, index => PortalNPCSequenceButton.Build(_scroll.Content, () => onNpcClicked?.Invoke(index), () => OnNpcRemoveClicked(index)));
        // With gaps 5 and 10 and a first entry of 3 spawns every 2 seconds, the first enemy starts
        // at 0:05, the second gap at 5 + 3 * 2 = 0:11 and the second enemy at 0:21.
        int time = 0;
        for (int i = 0; i < count; i++)
        {
            NPCPortal.NPCInSequence entry = _sequence.npcInfos[i];
            int gap = (int)_sequence.GetGap(i);
            // Even places go to gaps and odd ones to enemies, because the buttons come from two
            // separate lists.
            _sequenceGapsButtons[i].Transform.SiblingIndex = 2 * i;
            _sequenceGapsButtons[i].SetStartingTime(StartTimeToString(time));
            _sequenceGapsButtons[i].SetLength(TimeToString(gap));
            _npcSequenceButtons[i].Transform.SiblingIndex = 2 * i + 1;
            _npcSequenceButtons[i].SetStartTime(StartTimeToString(time + gap));
            _npcSequenceButtons[i].SetPeriod(entry.NpcType, entry.level.v, NpcPeriodToString(entry));
            time += gap + entry.period.v * entry.count.v;
        }
    }

    /// <summary>A hand-written file may have more or fewer gaps than entries.</summary>
    void MatchGapsToEntries() => _sequence.gaps.Clamp(_sequence.npcInfos.Count, static () => _kNewGap);
}
