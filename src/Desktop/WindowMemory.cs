namespace Brimquaver;

/// <summary>Keeps the window's size and state in the settings.</summary>
static class WindowMemory
{
    /// <summary>Returns the window's last layout, or null at the first start.</summary>
    public static WindowLayout? Load(Settings? settings)
    {
        return settings?.windowWidth.Get() > 0 && settings.windowHeight.Get() > 0
            ? new WindowLayout(settings.windowWidth.Get(), settings.windowHeight.Get(), settings.isMaximized.Get(), settings.isFullScreen.Get())
            : null;
    }

    public static void Save(Settings? settings, WindowLayout layout)
    {
        settings?.windowWidth.Set(layout.Width);
        settings?.windowHeight.Set(layout.Height);
        settings?.isMaximized.Set(layout.IsMaximized);
        settings?.isFullScreen.Set(layout.IsFullScreen);
    }
}
