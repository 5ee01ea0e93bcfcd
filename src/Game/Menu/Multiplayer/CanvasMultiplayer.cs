namespace Brimquaver.Menu;

/// <summary>A page type reserved for multiplayer. It has no content, and no button opens it.</summary>
public sealed class CanvasMultiplayer : CanvasMenuPage;
