namespace Brimquaver.Menu;

/// <summary>Marks a page of portal settings. It has no behaviour, and no page uses it.</summary>
public sealed class PortalSettingsPage : Component;
