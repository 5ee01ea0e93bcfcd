using Brimquaver.State;

namespace Look;

/// <summary>Every world as a level shows it: its air, its ruins, and something to stand on.</summary>
sealed class Worlds : Gallery
{
    const string Start = "Worlds/";

    public override IEnumerable<string> Names => Packs.Read("worlds/palettes.json").Select(world => Start + world.Key);

    public override void Show(string name)
    {
        Stage.Open(Enum.Parse<World.Type>(name[Start.Length..]));
        Stage.AddGround(isBig: true, surface: new Vector2(-4f, -4f), tiles: 13);
        Stage.AddGround(isBig: false, surface: new Vector2(5f, 0f), tiles: 5);
        Stage.AddGround(isBig: false, surface: new Vector2(-7f, 2.5f), tiles: 7);
        Stage.LookAt(-14.2f, -8f, 28.4f, 16f);
    }
}
