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
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint address))
        {
            delegate* unmanaged<int, int, int> setOption = (delegate* unmanaged<int, int, int>)address;
            setOption(MmapThreshold, LargeBlock);
            setOption(TrimThreshold, 2 * LargeBlock);
        }
    }
}
