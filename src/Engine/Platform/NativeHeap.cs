using System.Runtime.InteropServices;

namespace Engine.Platform;

/// <summary>Settings of the C allocator, which graphics drivers use for textures.</summary>
static unsafe class NativeHeap
{
    const int TrimThreshold = -1;
    const int MmapThreshold = -3;
    const int LargeBlock = 2 << 20;

    /// <summary>Makes glibc return large freed blocks to the system. By default it keeps hundreds of MB of deleted textures.</summary>
    public static void ReturnLargeBlocks()
    {
        delegate* unmanaged<int, int, int> setOption = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (setOption != null)
        {
            setOption(MmapThreshold, LargeBlock);
            setOption(TrimThreshold, 2 * LargeBlock);
        }
    }

    /// <summary>Makes glibc return the free gaps between small blocks to the system.</summary>
    public static void Trim()
    {
        delegate* unmanaged<nuint, int> trim = (delegate* unmanaged<nuint, int>)Find("malloc_trim");
        if (trim != null)
        {
            trim(0);
        }
    }

    /// <summary>Returns the address of a C library function, or 0 where it does not exist.</summary>
    static nint Find(string name) => OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), name, out nint address) ? address : 0;
}
