/*
 * Checks that copies of components and plain data are independent where they should be, that
 * hierarchy search keeps its order and limit, and that destroyed objects are treated as missing. A
 * TestLoop surrounds each test, and its log shows whether an exception was reported on the way.
 * The private Witch component carries one field of each settings type to be copied, and
 * ThrowingComponent supplies a property that cannot be read.
 */
namespace Brimquaver.Core.Tests;

/// <summary>Tests the helpers that copy, find and filter game objects and components.</summary>
[WithForeignCulture]
public sealed class ObjectTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class per test, so no loop or log is shared between
    /// tests.
    /// </summary>
    readonly TestLoop _loop = new();

    public void Dispose()
    {
        _loop.Dispose();
    }

    [Fact]
    public void CopyingAnObjectDeepCopiesItsSettings()
    {
        Witch witch = new GameObject("Witch").Add<Witch>();
        witch.speeds.max = 9f;
        // The box is 2 wide, so centering it on x = 5 puts its left edge at 4, the value expected
        // in the copy.
        witch.area.SetPosition(new Vector2(5f, 0f));
        witch.tiers.Add(new PairI(3, 4));
        witch.names.SetListValue(1, "sleep");
        witch.names.Init();
        witch.easing.easing = UMath.Easing.IN_QUAD;

        Witch copy = witch.Copy();
        // The source changes only after the copy is made, so a reference shared by both would show
        // up in the copy.
        witch.speeds.max = 1f;
        witch.area.left = 0f;
        witch.tiers[0].first = 0;

        Assert.Equal((9f, 4f, 3), (copy.speeds.max, copy.area.left, copy.tiers[0].first));
        // IN_QUAD from 0 to 1 gives 0.5 * 0.5 = 0.25 at half time. This proves that the chosen
        // easing was copied and not the default NONE passed here.
        Assert.Equal(0.25f, copy.easing.GetFunc(UMath.Easing.NONE)!(0f, 1f, 0.5f));
        // The copy receives the serialized key-value list but not the lookup built from it, so it
        // counts as empty until its own Init runs.
        Assert.Equal((false, 0), (copy.names.IsInit(), copy.names.Count));
        copy.names.Init();
        Assert.Equal("sleep", copy.names[1]);
        Assert.Empty(_loop.Log);
    }

    [Fact]
    public void CopyComponentCopiesPublicMembers()
    {
        Witch witch = new GameObject("Witch").Add<Witch>();
        witch.speeds = new FRange(3f);
        witch.Enabled = false;
        // The static type is Component on purpose: the copy must get the runtime type Witch.
        Component source = witch;
        GameObject cat = new("Cat");

        Witch copy = Assert.IsType<Witch>(Utils.CopyComponent(source, cat));

        Assert.Equal((cat, false), (copy.GameObject, copy.Enabled));
        // Unlike Copy, CopyComponent is shallow: both components refer to the same FRange.
        Assert.Same(witch.speeds, copy.speeds);
        // The getter's InvalidOperationException must surface as a NotImplementedException whose
        // message names the failing step.
        NotImplementedException failure = Assert.Throws<NotImplementedException>(() => Utils.CopyComponent(cat.Add<ThrowingComponent>(), cat));
        Assert.StartsWith("CopyComponent: property set/get failure", failure.Message);
    }

    /// <summary>
    /// With isInDepth, A1 follows its parent A directly; without it, the siblings A and B come
    /// first. The limit counts results, so 2 stops after A and B, and 0 finds nothing.
    /// </summary>
    [Theory]
    [InlineData(true, true, 9, "R A A1 B")]
    [InlineData(true, false, 9, "R A B A1")]
    [InlineData(false, true, 9, "A A1 B")]
    [InlineData(false, false, 2, "A B")]
    [InlineData(true, true, 0, "")]
    public void RecursiveSearchRespectsOrderRootAndLimit(bool isWithRoot, bool isInDepth, int maxCount, string names)
    {
        GameObject root = new("R");
        root.AddChild("A").AddChild("A1");
        root.AddChild("B");
        List<Transform> found = Utils.GetComponentsRecursive<Transform>(root.Transform, isWithRoot, maxCount, isInDepth);
        Assert.Equal(names, found.Select(transform => transform.GameObject.Name).Join(" "));
    }

    [Fact]
    public void TheLastLayerIsInNoMask()
    {
        GameObject thing = new("Thing") { Layer = 30 };
        Assert.True(Utils.IsLayerInMask(thing, -1));
        Assert.False(Utils.IsLayerInMask(thing, 1 << 29));
        // Layer 31 is the sign bit. A mask of -1 has it set, yet the helper must still answer
        // false.
        thing.Layer = 31;
        Assert.False(Utils.IsLayerInMask(thing, -1));
    }

    [Fact]
    public void DestroyedObjectsCountAsMissing()
    {
        GameObject gone = new("Gone");
        GameObject here = new("Here");
        Dict<GameObject, int> counts = new() { [gone] = 1, [here] = 2 };
        List<GameObject> list = [gone, here];
        gone.Destroy();
        _loop.RunFrame();

        counts.ClearNullKeys();
        // Adding the destroyed object must not lengthen the list: RemoveEmpty then removes one
        // entry and leaves one. The tuple reads Count after that removal.
        list.TryAdd(gone);

        Assert.Equal([here], counts.Keys);
        Assert.Equal((1, 1), (list.RemoveEmpty(), list.Count));
    }

    [Fact]
    public void CloneSimpleMakesADeepCopy()
    {
        Dictionary<string, List<FRange>> data = new() { ["a"] = [new FRange(1f, float.PositiveInfinity)] };
        Dictionary<string, List<FRange>> clone = Utils.CloneSimple(data);
        // Changing the innermost object reveals whether the nested list and range were copied too.
        // The infinite maximum must survive the copying.
        data["a"][0].min = 5f;
        Assert.Equal((1f, float.PositiveInfinity), (clone["a"][0].min, clone["a"][0].max));
        Assert.Equal((7, new Vector2(1f, 2f)), (Utils.CloneSimple(new Int(7)).v, Utils.CloneSimple(new Vector2(1f, 2f).Ref()).v));
    }

    sealed class Witch : Component
    {
        public FRange speeds = new();
        public VectorBox area = new(2f);
        public List<PairI> tiers = [];
        public PrefDict<int, string> names = new() { keyValues = [] };
        public UMath.EasingFunc<float> easing = new(UMath.Easing.NONE);
    }

    /// <summary>
    /// Only the getter fails, so a failed copy must come from reading the source.
    /// </summary>
    sealed class ThrowingComponent : Component
    {
        public int Mood
        {
            get => throw new InvalidOperationException();
            set => _ = value;
        }
    }
}
