namespace Brimquaver.Multiplayer;

/// <summary>A participant of a match. The game has no multiplayer mode that creates one.</summary>
public sealed class Player
{
    public string id = "";
    public bool isMain;
    public string name = "";
    public int localIndex;
    public int networkIndex;
    public int teamIndex;
    public bool isBot;
}
