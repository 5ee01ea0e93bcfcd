namespace Brimquaver.Enemies;

/// <summary>The "_Visuals" templates: the idle figure of each enemy kind, without body or behaviour.</summary>
static class NPCVisuals
{
    [TemplateSet]
    static IEnumerable<(string, Action<GameObject>)> ListTemplates()
    {
        foreach (string address in NPC.kNpcTypes.Concat(NPC.kBossTypes).Select(static type => NPC.GetVisualsPath(type)).OfType<string>().Distinct())
        {
            yield return (address, root => Build(root, address));
        }
    }

    static void Build(GameObject root, string address)
    {
        string kind = address[..address.LastIndexOf('_')];
        string rig = GameHost.I.Content.FindRig(kind) ?? throw new KeyNotFoundException($"There is no figure for {address}.");
        SkeletonAnimation figure = root.Add<SkeletonAnimation>();
        figure.prefRig = rig;
        // Giants have no idle animation.
        figure.prefAnimation = AddressManager.I.GetScriptableObject<Rig>(rig)!.Motions.ContainsKey("idle") ? "idle" : "walk";
    }
}
