namespace Engine.Ui;

// Buttons and other controls.
public static partial class UiBuilder
{
    /// <summary>Measures of the button art: its height, the margins above and below its face, and how far the face moves when pressed.</summary>
    const float ButtonHeight = 110f;
    const float AboveFace = 9f;
    const float BelowFace = 22f;
    const float FaceTravel = 10f;

    /// <summary>The caption's margin on each side, for the slanted corners, as a fraction of the height.</summary>
    const float SideOfFace = 0.3f;

    /// <summary>The space between an icon and its text.</summary>
    const float Gap = 10f;

    /// <summary>The size of an icon relative to the text next to it.</summary>
    const float IconScale = 1.35f;

    /// <summary>Adds a button with a centered icon, text or both. More can be added to its content.</summary>
    /// <param name="size">The font size, or the icon size if there is no text. 0 derives it from the height.</param>
    public static Button Button(
        this Rect parent, ButtonKind kind, Spot spot, string text = "", string icon = "", float size = 0f, Action? does = null)
    {
        return parent.Button<Button>(kind, spot, text, icon, size, does);
    }

    /// <summary>Adds a button of a subclass of <see cref="Ui.Button"/>.</summary>
    public static T Button<T>(this Rect parent, ButtonKind kind, Spot spot, string text = "", string icon = "", float size = 0f, Action? does = null)
        where T : Button, new()
    {
        T button = parent.Pressable<T>(Kit.Button(kind), spot);
        button.Does(does);
        button.FocusPriority = kind == ButtonKind.Main ? 1 : kind == ButtonKind.Danger ? -1 : 0;
        float scale = Kit.CornersFor(spot.Size.Y, ButtonHeight);
        button.Travel = FaceTravel * scale;
        button.Padding = new Edges(0f, AboveFace * scale, 0f, BelowFace * scale);
        float usual = MathF.Round(spot.Size.Y * (text == "" ? 0.5f : 0.385f));
        button.Write(text, icon, size > 0f ? size : usual, spot.Size);
        return button;
    }

    /// <summary>Adds an on/off switch.</summary>
    public static ToggleButton Switch(this Rect parent, bool isOn, Spot spot, Action<bool>? changed = null)
    {
        ToggleButton toggle = parent.Pressable<ToggleButton>(Kit.Switch, spot);
        toggle.LookWhenOn = Kit.SwitchOn;
        toggle.IsOn = isOn;
        if (changed != null)
        {
            toggle.Does(() => changed(toggle.IsOn));
        }
        return toggle;
    }

    /// <summary>Adds a radio button, to be put in a <see cref="RadioGroup"/>.</summary>
    public static ToggleButton Choice(this Rect parent, Spot spot)
    {
        ToggleButton toggle = parent.Pressable<ToggleButton>(Kit.Choice, spot);
        toggle.LookWhenOn = Kit.ChoiceOn;
        return toggle;
    }

    /// <summary>Adds a row of tabs, each as wide as its text. Assign their pages to the returned group.</summary>
    public static RadioGroup Tabs(this Rect parent, float height, Spot spot, params (string Icon, string Text)[] tabs)
    {
        const float Spacing = 8f;
        Rect row = parent.Row(Spacing, spot);
        RadioGroup group = row.GameObject.Add<RadioGroup>();
        foreach ((string icon, string text) in tabs)
        {
            ToggleButton tab = row.Pressable<ToggleButton>(Kit.Tab, Spot.Next(0f, height));
            tab.LookWhenOn = Kit.TabOn;
            tab.SquashPower = 0f;
            tab.Padding = new Edges(height * 0.6f, height * 0.1f, height * 0.6f, 0f);
            tab.Write(text, icon, height / 2f, Vector2.Zero);
            group.Add(tab);
        }
        group.Chosen = 0;
        return group;
    }

    /// <summary>Adds an empty clickable list row.</summary>
    public static Button Line(this Rect parent, Spot spot, Action? does = null)
    {
        Button button = parent.Pressable<Button>(Kit.Row, spot).Does(does);
        button.SquashPower = 0f;
        return button;
    }

    /// <summary>Adds an invisible button that covers the parent, for "click anywhere".</summary>
    public static Button PressArea(this Rect parent, Action does)
    {
        Shade area = parent.Cover();
        return area.GameObject.Add<Button>().Does(does);
    }

    public static DropDown DropDown(this Rect parent, Spot spot, params string[] options)
    {
        DropDown list = parent.Pressable<DropDown>(Kit.Row, spot);
        list.SquashPower = 0f;
        list.Options.AddRange(options);
        list.Caption = list.Content.Text("", 30f, Spot.Next(spot.Size.X - 110f, spot.Size.Y));
        list.Content.Icon("icons/signs.svg#ArrowDown", 30f, Spot.Next());
        return list;
    }

    public static TextField Field(this Rect parent, string text, Spot spot)
    {
        Rect rect = parent.Plate("counter", spot);
        rect.Get<Image>()!.CatchesPointers = true;
        Rect room = rect.Place(Spot.Fill(new Edges(30f, 0f)), "Room");
        room.GameObject.Add<Mask>();
        Label label = room.Text(text, 30f, Spot.Left(0f)).In(Kit.Cream);
        label.HasTags = false;
        Shade caret = label.Rect.Shade(Color.White, Color.White, Spot.Left(0f, 3f, 30f));
        Shade underline = label.Rect.Shade(Kit.Cream, Kit.Cream, Spot.Left(0f, 0f, 2f));
        return rect.GameObject.Add<TextField>(field =>
        {
            field.Label = label;
            field.Caret = caret.Rect;
            field.Underline = underline.Rect;
            field.Text = text;
        });
    }

    /// <summary>Adds a count badge on the parent's upper right corner.</summary>
    public static ButtonNotification Badge(this Rect parent, int count)
    {
        Rect rect = parent.Picture("plate.svg#badge", Spot.TopRight(-12f, -11f, 44f, 42f), 0.42f).Rect;
        rect.IsFree = true;
        Label label = rect.Bold("", SmallestSize, Spot.Middle());
        return rect.GameObject.Add<ButtonNotification>(badge =>
        {
            badge.Label = label;
            badge.Count = count;
        });
    }

    /// <summary>Adds an item of an open drop-down list.</summary>
    internal static ToggleButton Option(this Rect list, string text, Spot spot)
    {
        ToggleButton option = list.Pressable<ToggleButton>(Kit.Option, spot);
        option.LookWhenOn = Kit.OptionOn;
        option.SquashPower = 0f;
        option.Caption = option.Content.Text(text, 28f, Spot.Next());
        option.Padding = new Edges(26f, 0f);
        option.Content.InRow(0f);
        return option;
    }

    /// <summary>Adds a button whose root catches presses and whose child shows the face and holds the content.</summary>
    static T Pressable<T>(this Rect parent, ButtonLook look, Spot spot) where T : Button, new()
    {
        Rect rect = parent.Place(spot, typeof(T).Name);
        rect.GameObject.Add<Shade>().CatchesPointers = true;
        Rect body = rect.Place(spot.IsOpenAcross ? Spot.Next(0f, spot.Size.Y) : Spot.Fill(), "Body");
        body.Pivot = new Vector2(0.5f);
        Image face = body.GameObject.Add<Image>();
        face.Picture = look.Usual;
        body.InRow(Gap, along: Align.Middle);
        if (spot.IsOpenAcross)
        {
            rect.GameObject.Add<LayoutGroup>().FitsWidth = true;
        }
        return rect.GameObject.Add<T>(button =>
        {
            button.Look = look;
            button.Face = face;
            button.Content = body;
        });
    }

    static void Write(this Button button, string text, string icon, float size, Vector2 room)
    {
        if (icon != "")
        {
            button.Content.Icon(icon, text == "" ? size : size * IconScale, Spot.Next());
        }
        if (text != "")
        {
            Label caption = button.Content.Bold(text, size, Spot.Next(0f, MathF.Max(room.Y - button.Padding.Height, 0f)));
            float taken = room.Y * SideOfFace * 2f + (icon == "" ? 0f : size * IconScale + Gap);
            caption.MaxWidth = room.X > 0f ? room.X - taken : float.PositiveInfinity;
            button.Caption = caption;
        }
        button.Refresh();
    }
}
