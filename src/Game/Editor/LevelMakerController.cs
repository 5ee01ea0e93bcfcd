namespace Brimquaver.Editor;

/// <summary>The editor's scene controller. It hands out object ids, switches the level's mode and saves the level.</summary>
public sealed class LevelMakerController : GameController
{
    /// <summary>The objects created from the level file, in file order.</summary>
    public List<LevelObject> loadedLevelObjects = [];

    /// <summary>False while the file is loading, when objects keep the ids of their records.</summary>
    public bool isObjectsLoaded;

    int _nextLoadedLevelObjectID = 1;

    /// <summary>Null outside the editor.</summary>
    public static new LevelMakerController? I => GameController.I as LevelMakerController;

    /// <summary>The level's objects by id.</summary>
    public Dictionary<int, LevelObject> LoadedLevelObjectsMap { get; } = [];

    public static string GetModeTitle(LevelMeta.ModeType mode)
    {
        return mode switch
        {
            LevelMeta.ModeType.SURVIVAL => G.lang.adventure,
            LevelMeta.ModeType.BOSS => G.lang.modeBoss,
            LevelMeta.ModeType.HUNTING => G.lang.hunting,
            LevelMeta.ModeType.ENDLESS => G.lang.modeEndless,
            _ => "???",
        };
    }

    /// <summary>Returns the content of a level file with these objects.</summary>
    public static JsonValue Serialize(IEnumerable<LevelObject> levelObjects)
    {
        JsonValue level = JsonValue.NewObject();
        level.Add(LevelLoader.kKeyLevelObjects, JsonValue.NewArray(levelObjects.Select(static lo => lo.Raw())));
        return level;
    }

    /// <summary>Starts a test run, or shows a toast if the level cannot have one.</summary>
    public static void StartTestRun(LevelMeta meta)
    {
        if (meta == G.tutorialLevel)
        {
            // The tutorial ends by creating an account and starting an adventure.
            CanvasWarning.I.Show(G.lang.featureIsUnavailable, playNegativeSFX: true);
            return;
        }
        G.levelMeta = meta;
        SceneSwitch.LoadTestLevel();
    }

    /// <summary>Takes over the objects that the loader created from the level file.</summary>
    public void Load(List<LevelObject> objects)
    {
        objects.ForEach(lo => AddLoadedLevelObject(lo, lo.loadId.v));
        loadedLevelObjects = objects;
        isObjectsLoaded = true;
    }

    public void AddLoadedLevelObject(LevelObject lo, int id)
    {
        LoadedLevelObjectsMap[id] = lo;
        _nextLoadedLevelObjectID = Math.Max(_nextLoadedLevelObjectID, id + 1);
    }

    /// <summary>Gives a new object the next id. Ids are never reused while the editor is open.</summary>
    public void AssignLevelObjectId(LevelObject lo)
    {
        if (isObjectsLoaded)
        {
            lo.loadId.v = _nextLoadedLevelObjectID;
            AddLoadedLevelObject(lo, lo.loadId.v);
        }
    }

    public void RemoveLevelObject(LevelObject lo)
    {
        // Records without an id all share id 0.
        if (LoadedLevelObjectsMap.GetValueOrDefault(lo.loadId.v) == lo)
        {
            LoadedLevelObjectsMap.Remove(lo.loadId.v);
        }
    }

    public string GetModeTitle() => GetModeTitle(G.levelMeta!.Mode);

    /// <summary>Continues on a new, unsaved level with the next mode. The level that was open keeps its files.</summary>
    public void SwitchMode()
    {
        D.LogEditor("New TMP map created due to mode switch (not saved yet).");
        LevelMeta.ModeType next = G.levelMeta!.Mode + 1;
        MakeTmpMeta();
        G.levelMeta.Mode = next is > LevelMeta.ModeType.SURVIVAL and < LevelMeta.ModeType.COUNT ? next : LevelMeta.ModeType.SURVIVAL;
    }

    /// <summary>Replaces the current level's meta with an unnamed one of the same world.</summary>
    public void MakeTmpMeta()
    {
        G.levelMeta = new LevelMeta { isTemp = true, Visual = G.levelMeta!.Visual, WorldIndex = G.levelMeta.WorldIndex };
    }

    /// <summary>Writes the level and shows a toast with the outcome. Returns false if it failed.</summary>
    public bool SaveLevel(List<LevelObject> levelObjects)
    {
        if (!LevelLimits.Allows([.. levelObjects.Select(static lo => lo.Raw())]))
        {
            // The file could never be opened again.
            CanvasWarning.I.Show(G.lang.editorLevelTooLarge, playNegativeSFX: true);
            return false;
        }
        if (CustomLevels.SaveWithToast(() => CustomLevels.Save(G.levelMeta!, Serialize(levelObjects))) is not { } saved)
        {
            return false;
        }
        G.levelMeta = saved;
        D.LogEditor($"[MapMaker] Map saved! {saved.baseFileName}");
        return true;
    }

    /// <summary>Closes the loading screen and returns to the menu without saving.</summary>
    public void LoadMenu()
    {
        float coverTime = LoadingScreen.I!.AnimateShow(endWithBlackOverlay: false);
        this.Delay(coverTime, SceneSwitch.LoadMenu, isFixed: false, TimeX.TimeLayer.NONE);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (I == this)
        {
            LevelController.PlayMusic(G.levelMeta!.Visual);
            AddressManager.I.MakeGo(AddressLib.Level.MapMaker.mainCanvas);
        }
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (!isObjectsLoaded)
        {
            return;
        }
        if (loadedLevelObjects.Find(static lo => lo.prefType == LevelObjectType.LEVEL_ENTER_PORTAL) is { } entrance)
        {
            LevelMakerCamera.I!.SetPos(entrance.Transform.Position);
        }
        CanvasMapMaker.I!.Show();
    }
}
