/*
 * Checks that a TemplateStock builds instances ahead of time and hands them out as if they were
 * new. Build and Reporter write to a list kept in the loop's state, so the order of its entries
 * shows when an instance was built, created and run.
 */
using System.Reflection;

namespace Engine.Objects.Tests;

public sealed class TemplateStockTests : IDisposable
{
    readonly ManualClock _clock = new();
    readonly GameLoop _loop;
    readonly Template _template;

    public TemplateStockTests()
    {
        // Registration makes the Build method below known under its template name, so it must come
        // before Find.
        Template.Register(Assembly.GetExecutingAssembly());
        _loop = new GameLoop(_clock);
        _template = Template.Find("Tests/Reporter")!;
    }

    List<string> Log => _loop.GetState<List<string>>();

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void AStockedInstanceRunsLikeANewOne()
    {
        TemplateStock stock = new();
        stock.Fill(_template, 2);
        _clock.Play(_loop, 0.1);
        Assert.Equal(["built", "built"], Log);
        Log.Clear();

        _template.Make(position: new Vector2(1f, 0f));
        for (int x = 2; x <= 4; x++)
        {
            stock.Make(_template, position: new Vector2(x, 0f));
        }
        _loop.RunFrame();

        // The first instance is made without the stock and has to be built. The next two come from
        // the stock, which is then empty, so the fourth is built again.
        Assert.Equal("built, created 1, created 2, created 3, built, created 4, frame 1, frame 2, frame 3, frame 4", string.Join(", ", Log));
    }

    [Fact]
    public void ALaterStockIsFilledWithWhatAnEarlierOneNeeded()
    {
        TemplateStock first = new();
        first.Make(_template);
        first.Make(_template);
        TemplateStock second = new();
        second.FillAsBefore();
        // Drops the builds made so far, so that a later "built" could come only from Make.
        Log.Clear();

        second.Make(_template);
        second.Make(_template);

        Assert.DoesNotContain("built", Log);
    }

    /// <summary>
    /// Sits on a child of the template's root, so the x it logs shows that the root was already in
    /// place when OnCreated ran.
    /// </summary>
    sealed class Reporter : Component
    {
        protected override void OnCreated() => Loop.GetState<List<string>>().Add($"created {Transform.Position.X}");

        protected override void OnFrame() => Loop.GetState<List<string>>().Add($"frame {Transform.Position.X}");

        [Template("Tests/Reporter")]
        static void Build(GameObject root)
        {
            root.Loop.GetState<List<string>>().Add("built");
            root.AddChild("Child").Add<Reporter>();
        }
    }
}
