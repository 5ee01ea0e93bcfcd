/*
 * Binds the panel's rows to one selected object and writes the user's changes straight to it. Show
 * must run before any click, since the handlers read _lo. It switches the fixed rows on or off by
 * the object's type, then fills pooled rows from ExtraMMProps, whose callbacks do the work of
 * those buttons.
 */
using static Brimquaver.Level.LevelObject.MMProperties;

namespace Brimquaver.Editor;

/// <summary>Shows the settings of the selected object, and the buttons that duplicate and remove it.</summary>
public sealed partial class ObjectPropPanel : Component
{
    /// <summary>
    /// Listed in the order in which clicks step through them.
    /// </summary>
    static readonly float[] _kSpawnChances = [0f, 0.1f, 0.25f, 0.33f, 0.5f, 1f];
    static readonly Color _kOffColor = Color.Parse("#9F0400");
    static readonly Color _kOnColor = Color.Parse("#198533");

    public Action<NPCPortal>? onPortalPropsClicked;

    LevelObject _lo = null!;

    public void Show(LevelObject lo)
    {
        // Set first, because UpdateSpawnChanceText and the toggle handler read it.
        _lo = lo;
        _prefIcon.Show(lo.prefType);
        _prefTitle.Text = $"{lo.prefDisplayName} [{lo.loadId.v}]";
        _prefSpawnChanceBtn.GameObject.SetActive(lo.prefCanSleep);
        UpdateSpawnChanceText();
        _prefHasSoulRow.SetActive(lo is NPC);
        _prefHasSoulToggleBtn.IsOn = lo is NPC { hasSoul.v: true };
        _prefPortalPropsBtn.GameObject.SetActive(lo is NPCPortal);
        // An object without info also gets the button, since null differs from 1.
        _prefDuplicateBtn.GameObject.SetActive(lo.info?.maxCountPerLevel != 1);
        LevelObject.MMProperties extra = lo.ExtraMMProps ?? new();
        // The pool is filled before the loop because Zip stops at the shorter list. Surplus rows
        // keep their old handlers but are inactive.
        _prefDoubleButtons.ShowFirst(extra.doubleButtons.Count, AddDoubleButton);
        foreach ((Rect row, DoubleButton pair) in _prefDoubleButtons.Zip(extra.doubleButtons))
        {
            List<Button> buttons = row.GameObject.GetAllBelow<Button>();
            buttons[0].Does(() => pair.onLeftClicked(lo)).Caption!.Text = pair.nameLeft;
            buttons[1].Does(() => pair.onRightClicked(lo)).Caption!.Text = pair.nameRight;
        }
        _prefSingleButtons.ShowFirst(extra.singleButtons.Count, AddSingleButton);
        foreach ((Button button, SingleButton single) in _prefSingleButtons.Zip(extra.singleButtons))
        {
            ShowSingleButton(button, single, single.name);
        }
    }

    /// <summary>Steps to the next chance. A chance that is not one of the steps stays.</summary>
    public void OnSpawnChanceClicked()
    {
        int index = Array.FindIndex(_kSpawnChances, chance => chance.IsNear(_lo.spawnChance.v));
        if (index >= 0)
        {
            // From 0.5 at index 4 the step goes to 1; from 1 at index 5 it wraps, 6 % 6 = 0, to 0.
            _lo.spawnChance.v = _kSpawnChances[(index + 1) % _kSpawnChances.Length];
        }
        UpdateSpawnChanceText();
    }

    public void OnHasSoulToggled(bool hasSoul) => (_lo as NPC)?.hasSoul.v = hasSoul;

    void UpdateSpawnChanceText()
    {
        // Only exactly 0 and 1 get words; 0.33 reads "Spawn: 33%".
        _prefSpawnChanceBtn.Caption!.Text = _lo.spawnChance.v switch
        {
            0f => "Disabled",
            1f => "Enabled",
            float chance => $"Spawn: {(chance * 100f).Round()}%",
        };
    }

    /// <param name="label">Empty to show the current value.</param>
    void ShowSingleButton(Button button, SingleButton single, string label)
    {
        button.Caption!.Text = label == "" ? single.getNameFunc(_lo) : label;
        Shade lamp = button.Content.GameObject.GetBelow<Shade>()!;
        // A button without a toggle state gives null, which counts as off.
        lamp.Upper = lamp.Lower = single.getToggleState?.Invoke(_lo) == true ? _kOnColor : _kOffColor;
        button.Does(() =>
        {
            single.onClicked(_lo);
            // Redraws after the action so that the lamp and text show its result. The empty label
            // replaces a fixed name with the current value from the first click on.
            ShowSingleButton(button, single, label: "");
        });
    }
}
