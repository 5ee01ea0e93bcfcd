namespace Brimquaver.Level;

/// <summary>A level object that is visible only in the editor.</summary>
public abstract class MarkObject : LevelObject
{
    private protected static void Build<T>(GameObject mark, LevelObjectType type, string picture) where T : MarkObject, new()
    {
        mark.Add<T>().prefType = type;
        EditorMarker.AddTo(mark, picture);
    }
}
