namespace Engine.Objects;

/// <summary>
/// Builds instances of templates ahead of time, so that a busy scene does not have to. A stocked instance has run no hook and is used
/// only once, so it behaves like a new one, provided that its template does not read state that changes during the scene.
/// </summary>
/// <remarks>A stock belongs to the scene in which it was created.</remarks>
public sealed class TemplateStock
{
    /// <summary>Limits the demand for one template that is carried over to the next scene.</summary>
    const int MostRemembered = 128;

    readonly GameObject _shelf = new("Stock");
    readonly Dictionary<Template, Stack<GameObject>> _stocked = [];
    readonly Dictionary<Template, int> _made = [];
    readonly Dictionary<Template, int> _expected = GameLoop.Current.GetState<Forecast>();

    public TemplateStock()
    {
        _shelf.SetActive(false);
    }

    /// <summary>Builds instances until at least that many are in stock.</summary>
    public void Fill(Template template, int count)
    {
        if (!_stocked.TryGetValue(template, out Stack<GameObject>? instances))
        {
            _stocked[template] = instances = new Stack<GameObject>(count);
        }
        while (instances.Count < count)
        {
            instances.Push(template.Make(_shelf.Transform));
        }
    }

    /// <summary>Stocks what earlier scenes took, with a margin. The demand for a template that is no longer used gradually falls.</summary>
    public void FillAsBefore()
    {
        foreach ((Template template, int count) in _expected.ToList())
        {
            Fill(template, count * 3 / 2 + 2);
            _expected[template] = count * 7 / 8;
        }
    }

    /// <summary>Returns the components of a type in all stocked instances, so that their assets can be loaded ahead too.</summary>
    public List<T> FindAll<T>() where T : class => _shelf.GetAllBelow<T>();

    /// <summary>Like <see cref="Template.Make"/>, but takes the instance from the stock while it lasts.</summary>
    public GameObject Make(Template template, Transform? parent = null, Vector2? position = null)
    {
        int made = _made[template] = _made.GetValueOrDefault(template) + 1;
        _expected[template] = Math.Clamp(made, _expected.GetValueOrDefault(template), MostRemembered);
        if (!_stocked.TryGetValue(template, out Stack<GameObject>? instances) || !instances.TryPop(out GameObject? instance))
        {
            return template.Make(parent, position);
        }
        Lifecycle life = instance.Loop.Life;
        life.RankAsNew(instance);
        life.BeginBuild();
        try
        {
            instance.Transform.SetParent(parent, keepsWorldPlace: false);
            instance.Transform.Place(position, rotation: null);
        }
        finally
        {
            life.EndBuild();
        }
        return instance;
    }

    /// <summary>The number of instances of each template that the next scene is expected to need.</summary>
    sealed class Forecast : Dictionary<Template, int>;
}
