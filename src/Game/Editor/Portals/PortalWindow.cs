namespace Brimquaver.Editor;

/// <summary>Edits the phases of an enemy portal. Every change is made on the portal at once.</summary>
public sealed partial class PortalWindow : EditorWindow
{
    NPCPortal _portal = null!;
    int _phaseIndex;
    int _selectedGapIndex;

    /// <summary>The entry that the enemy chooser edits. It is new if the sequence does not contain it yet.</summary>
    NPCPortal.NPCInSequence? _editedNpcInfo;

    NPCPortal.Sequence Sequence => _portal.phases[_phaseIndex].sequence.v;

    public void Show(NPCPortal portal)
    {
        _portal = portal;
        if (portal.phases.Count == 0)
        {
            // Only a hand-written file has none.
            portal.phases.Add(new NPCPortal.Phase());
        }
        _prefTglHasSouls.IsOn = portal.hasSouls.v;
        Open($"{portal.prefDisplayName} [{portal.loadId.v}]");
        ShowPhase(Math.Clamp(portal.startPhaseInd.v, 0, portal.phases.Count - 1));
    }

    /// <summary>Shows a phase and cancels any entry edit.</summary>
    public void ShowPhase(int index)
    {
        _phaseIndex = index;
        _prefPhaseIndexText.Text = G.lang.editorPhaseF.Format(index + 1, _portal.phases.Count);
        _prefRemovePhaseBtn.IsEnabled = _portal.phases.Count > 1;
        _prefSequencePanel.Load(Sequence);
        EditEntry(null);
    }

    public void OnBtnAddPhaseClicked()
    {
        _portal.phases.Add(new NPCPortal.Phase());
        ShowPhase(_portal.phases.Count - 1);
    }

    /// <summary>Removes the shown phase, unless it is the only one. The same phase stays the start phase.</summary>
    public void OnBtnRemovePhaseClicked()
    {
        if (_portal.phases.Count < 2)
        {
            return;
        }
        _portal.phases.RemoveAt(_phaseIndex);
        if (_portal.startPhaseInd.v > _phaseIndex || _portal.startPhaseInd.v == _portal.phases.Count)
        {
            _portal.startPhaseInd.v--;
            // The properties panel shows the start phase.
            CanvasMapMaker.I!.SelectLevelObject(_portal);
        }
        ShowPhase(Math.Min(_phaseIndex, _portal.phases.Count - 1));
    }

    public void OnBtnNextPhaseClicked() => ShowPhase((_phaseIndex + 1) % _portal.phases.Count);

    public void OnBtnPrevPhaseClicked() => ShowPhase((_phaseIndex + _portal.phases.Count - 1) % _portal.phases.Count);

    public void OnTglHasSoulsClicked(bool hasSouls) => _portal.hasSouls.v = hasSouls;

    public void OnAddNpcBtnClicked() => EditEntry(new NPCPortal.NPCInSequence());

    public void OnNpcSequenceBtnClicked(int index) => EditEntry(Sequence.npcInfos[index]);

    public void OnBtnCancelNewNpcClicked() => EditEntry(null);

    /// <summary>Applies the chosen enemy to the edited entry and asks for its count and period.</summary>
    public void OnNpcBtnClicked(LevelObjectType type, int level)
    {
        NPCPortal.NPCInSequence entry = _editedNpcInfo!;
        entry.NpcType = type;
        entry.level.v = level;
        _prefSequencePanel.UpdateStartTimes();
        _prefNpcInfoDialog.AnimateShow(
            LevelObject.GetDisplayName(type),
            ($"Create {LevelObject.kTypeInfoMap[type].title} x{{0}} times", 1f, 30f, entry.count.v),
            ("Every {0} seconds", 2f, 60f, entry.period.v));
    }

    public void OnDelaySequenceBtnClicked(int index)
    {
        _selectedGapIndex = index;
        _prefDelayDialog.AnimateShow(G.lang.time, ("Delay: {0} seconds", 0f, 60f, Sequence.GetGap(index)));
    }

    /// <param name="index">0 for the count; 1 for the period, which completes the edit.</param>
    void OnNpcInfoAccepted(int index, float value)
    {
        NPCPortal.NPCInSequence entry = _editedNpcInfo!;
        if (index == 0)
        {
            entry.count.v = value.Round();
            return;
        }
        entry.period.v = value.Round();
        EditEntry(null);
        if (!Sequence.npcInfos.Contains(entry))
        {
            _prefSequencePanel.Add(entry);
        }
        _prefSequencePanel.UpdateStartTimes();
    }

    void OnDelayInfoAccepted(int index, float value) => _prefSequencePanel.SetGap(_selectedGapIndex, value.Round());

    /// <summary>Shows the enemy chooser for an entry, or the sequence again for null.</summary>
    void EditEntry(NPCPortal.NPCInSequence? entry)
    {
        _editedNpcInfo = entry;
        SetNpcPanelVisible(entry != null);
    }

    void SetNpcPanelVisible(bool isChoosing)
    {
        if (isChoosing && _prefNpcPanel.Content.Transform.Children.Count == 0)
        {
            FillChooser();
        }
        _prefNpcPanel.GameObject.SetActive(isChoosing);
        _prefCancelNpcBtn.GameObject.SetActive(isChoosing);
        _prefSequencePanel.GameObject.SetActive(!isChoosing);
        _prefAddNpcBtn.GameObject.SetActive(!isChoosing);
    }
}
