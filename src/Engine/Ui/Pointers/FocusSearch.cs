namespace Engine.Ui;

/// <summary>Finds the control that the focus goes to. The searches do not allocate, because some run in every frame.</summary>
sealed class FocusSearch(UserInterface ui)
{
    /// <summary>Prefers neighbours straight ahead to nearer ones at the side.</summary>
    const float SidestepCost = 4f;

    /// <summary>Outweighs any distance on the screen.</summary>
    const float PriorityCost = 100_000f;

    readonly List<Control> _controls = [];
    readonly List<ScrollView> _views = [];

    /// <summary>False if the control is scrolled out of its list.</summary>
    public static bool IsInView(Control control)
    {
        return control.GameObject.GetAbove<ScrollView>() is not { } view || view.Rect.Contains(control.Rect.ScreenBox.Center);
    }

    public bool CanReach(Rect rect)
    {
        Transform target = rect.Transform;
        Vector2 point = rect.ScreenBox.Center;
        for (Transform? above = target.Parent; above != null; above = above.Parent)
        {
            if (above.GameObject.Get<ScrollView>() is { } view && !view.Rect.Contains(point))
            {
                // It would be scrolled into view, so the list is what has to be uncovered.
                target = above;
                point = view.Rect.ScreenBox.Center;
            }
        }
        Transform? hit = ui.Pointers.ObjectAt(point)?.Transform;
        while (hit != null && hit != target)
        {
            hit = hit.Parent;
        }
        return hit != null;
    }

    /// <summary>Returns the control with the highest priority; among equals, the one nearest to the upper left corner.</summary>
    public Control? FindDefault()
    {
        return FindCheapest(ui, static (control, ui) =>
        {
            Box box = control.Rect.ScreenBox;
            // Bars above a page and its click-anywhere area come after the page's own buttons.
            int penalty = (control.CoversScreen ? 2 : 0) + (ui.Focus.Page is { } page && page.Rect.Canvas != control.Rect.Canvas ? 5 : 0);
            float cost = box.Left + (ui.ScreenSize.Y - box.Top) * SidestepCost + (penalty - control.FocusPriority) * PriorityCost;
            return CanAutoFocus(control) ? cost : float.PositiveInfinity;
        });
    }

    public Control? FindNearest(Vector2 pixel, ScrollView? within = null)
    {
        return FindCheapest(pixel, static (control, pixel) =>
            CanAutoFocus(control) ? Vector2.Distance(control.Rect.ScreenBox.Center, pixel) : float.PositiveInfinity, within);
    }

    /// <param name="within">Searches all of this list. Null searches everything that is in view.</param>
    public Control? FindNeighbor(Control from, Direction direction, ScrollView? within)
    {
        return FindCheapest((from, direction, within), static (to, search) =>
            !to.CoversScreen && (search.within != null || IsInView(to)) ? StepCost(search.from, to, search.direction) : float.PositiveInfinity, within);
    }

    public ScrollView? FindLargestView()
    {
        Collect(_views);
        ScrollView? largest = null;
        float mostArea = 0f;
        foreach (ScrollView view in _views)
        {
            float area = view.Rect.Size.X * view.Rect.Size.Y;
            if (view.IsRunning && area > mostArea && CanReach(view.Rect))
            {
                largest = view;
                mostArea = area;
            }
        }
        return largest;
    }

    /// <summary>True if a control may be focused automatically. Text fields may not, because they take all keys.</summary>
    static bool CanAutoFocus(Control control) => control is not TextField && IsInView(control);

    static float StepCost(Control from, Control to, Direction direction)
    {
        Box start = from.Rect.ScreenBox;
        Box end = to.Rect.ScreenBox;
        Vector2 offset = end.Center - start.Center;
        float sideX = MathF.Max(0f, MathF.Max(end.Left - start.Right, start.Left - end.Right));
        float sideY = MathF.Max(0f, MathF.Max(end.Bottom - start.Top, start.Bottom - end.Top));
        (float ahead, float aside, float drift) = direction switch
        {
            Direction.Left => (-offset.X, sideY, offset.Y),
            Direction.Right => (offset.X, sideY, offset.Y),
            Direction.Up => (offset.Y, sideX, offset.X),
            _ => (-offset.Y, sideX, offset.X),
        };
        // A control in another row or column must lie past the edge, or Right would go to the one straight above.
        float halfSize = (direction is Direction.Left or Direction.Right ? start.Width : start.Height) / 2f;
        return ahead <= (aside > 0f ? halfSize : 1f) ? float.PositiveInfinity : ahead + aside * SidestepCost + MathF.Abs(drift) * 0.1f;
    }

    Control? FindCheapest<TState>(TState state, Func<Control, TState, float> costOf, ScrollView? within = null)
    {
        if (within == null)
        {
            Collect(_controls);
        }
        else
        {
            _controls.Clear();
            within.GameObject.AddAllBelow(_controls, activeOnly: true);
        }
        Control? best = null;
        float least = float.PositiveInfinity;
        foreach (Control control in _controls)
        {
            float cost = control is { TakesKeys: true, IsRunning: true, IsEnabled: true } ? costOf(control, state) : float.PositiveInfinity;
            if (cost < least && CanReach(control.Rect))
            {
                best = control;
                least = cost;
            }
        }
        _controls.Clear();
        return best;
    }

    /// <summary>Collects from the top page and the canvases above it.</summary>
    void Collect<T>(List<T> found) where T : Component
    {
        found.Clear();
        int first = ui.Focus.Page?.Rect.Canvas is { } page ? Math.Max(ui.Shown.IndexOf(page), 0) : 0;
        for (int i = first; i < ui.Shown.Count; i++)
        {
            ui.Shown[i].GameObject.AddAllBelow(found, activeOnly: true);
        }
    }
}
