/*
 * Collects asset addresses from constants, token data, worlds and the editor palette, and looks
 * each one up in the built content or among the templates. The helpers at the end produce the
 * addresses lazily, and the tests gather them into arrays before checking. The tests that need
 * templates, audio or sprites create a HeadlessGame first, while the plain lookup reads the
 * content index directly.
 */
using System.Reflection;
using LevelObject = Brimquaver.Level.LevelObject;

namespace Brimquaver.Framework.Tests;

/// <summary>Tests that the addresses used in code exist in the built content.</summary>
public class AddressTests
{
    [Fact]
    public void EveryAddressUsedInCodeExistsInTheContent()
    {
        using State.Tests.LibraryGame state = new();
        using GameContent content = new(Path.Combine(AppContext.BaseDirectory, "content"));
        // The portal icons are named separately because they are a collection, which Constants
        // can't find: it reads only const fields.
        string[] asked = [.. Constants(typeof(AddressLib)), .. AddressLib.Level.MapMaker.portalIcons, .. TokenSprites(), .. WorldRecords(), .. EditorIcons()];
        // An empty collection would pass the next check, so a minimum size shows that the helpers
        // still find addresses.
        Assert.True(asked.Length > 250);
        // Comparing with an empty list, instead of counting, makes a failure show the missing
        // addresses.
        Assert.Equal([], asked.Distinct().Where(address => content.Index.Find(address) == null));
    }

    [Fact]
    public void EveryTemplateAddressHasATemplate()
    {
        using HeadlessGame game = new();
        string[] addresses = [.. Constants(typeof(AddressLib)).Where(static address => address.StartsWith("Assets/Prefabs/", StringComparison.Ordinal))];
        // OfType drops the types whose visuals path is null, so an NPC without visuals isn't a
        // failure here.
        string[] visuals = [.. NPC.kNpcTypes.Concat(NPC.kBossTypes).Select(static type => NPC.GetVisualsPath(type)).OfType<string>()];

        Assert.True(addresses.Length > 70 && visuals.Length > 20);
        Assert.All([.. addresses, .. visuals], static address => Assert.True(Template.Find(address) != null, address));
        // A template can exist while its skeleton doesn't load, so each one is also built and
        // asked whether it is ready.
        Assert.All(visuals, static address => Assert.True(Template.Find(address)!.Make().Get<SkeletonAnimation>()!.IsReady, address));
    }

    [Fact]
    public void EveryWorldHasItsMusicAndItsIcons()
    {
        using HeadlessGame game = new();
        // Worlds without a boss list are skipped, so they may lack music and icons.
        foreach (World.Type world in Enum.GetValues<World.Type>().Where(static world => World.Bosses(world) != null))
        {
            WorldUIAssets pictures = World.GetUIAssets(world)!;
            Assert.NotNull(AddressManager.I.GetAudio(World.GetLevelAssets(world)!.music));
            Assert.NotNull(AddressManager.I.GetSprite(pictures.tileIcon));
            Assert.NotNull(AddressManager.I.GetSprite(pictures.currencyIcon));
        }
        Assert.Null(World.GetUIAssets(World.Type.COUNT));
    }

    static IEnumerable<string> Constants(Type type)
    {
        // IsLiteral keeps const fields and leaves out static readonly ones. Each public constant
        // found must be a string, or the cast below throws.
        IEnumerable<FieldInfo> own = type.GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.IsLiteral);
        // The recursion goes through public nested types at any depth, so a constant in a new
        // nested class is checked without a change here.
        return own.Select(field => (string)field.GetRawConstantValue()!).Concat(type.GetNestedTypes().SelectMany(Constants));
    }

    /// <summary>Returns the icon addresses of all tokens in all skins, and the splash art addresses of the heroes.</summary>
    static IEnumerable<string> TokenSprites()
    {
        foreach (LibToken tokens in (LibToken[])[LibHero.I, LibAbility.I])
        {
            foreach (LibToken.Meta meta in tokens.GetIDs().Select(id => tokens.GetData(id)!.meta))
            {
                // A token that reports 0 skins still has an icon, so skin 0 is always asked for.
                // With 3 skins the numbers are 0, 1 and 2.
                for (int skin = 0; skin < Math.Max(meta.GetSkinsCount(), 1); skin++)
                {
                    yield return AddressLib.Global.GetTokenIcon(meta.libType, meta.GetSkinPrefabID(skin))!;
                }
            }
        }
        foreach (string hero in LibHero.I.GetIDs())
        {
            yield return AddressLib.Global.GetHunterSplash(hero);
        }
    }

    static IEnumerable<string> WorldRecords()
    {
        // Negative values and COUNT are no real worlds and have no records to look up.
        string[] worlds = [.. Enum.GetValues<World.Type>().Where(world => world >= 0 && world != World.Type.COUNT).Select(World.GetAbbreviation)];
        return worlds.SelectMany(world => (string[])[AddressLib.Global.GetWorldUIAssetsPath(world), AddressLib.Level.GetLevelAssetsPath(world)]);
    }

    /// <summary>Returns the icon addresses of the editor's palette, including enemies and bosses.</summary>
    static IEnumerable<string> EditorIcons()
    {
        // An empty path means that the palette entry has no icon, which is allowed.
        return LevelObject.kTypeInfoMap.Values.Select(info => info.mmIconPath).Where(icon => icon.Length > 0);
    }
}
