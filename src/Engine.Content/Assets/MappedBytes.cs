using System.Buffers;
using System.IO.MemoryMappedFiles;

namespace Engine.Assets;

/// <summary>A range of a memory-mapped file. It is unmapped once nothing refers to it, so it may outlive the file's handle.</summary>
sealed unsafe class MappedBytes : MemoryManager<byte>
{
    readonly MemoryMappedViewAccessor _view;
    readonly byte* _start;
    readonly int _length;

    public MappedBytes(MemoryMappedFile file, long offset, int length)
    {
        _view = file.CreateViewAccessor(offset, length, MemoryMappedFileAccess.Read);
        _start = (byte*)_view.SafeMemoryMappedViewHandle.DangerousGetHandle() + _view.PointerOffset;
        _length = length;
        // Touch every page now, so that a later reader, such as the audio thread, does not wait for the disk.
        for (int i = 0; i < length; i += Environment.SystemPageSize)
        {
            Volatile.Read(ref _start[i]);
        }
    }

    public override Span<byte> GetSpan() => new(_start, _length);

    public override MemoryHandle Pin(int elementIndex = 0) => new(_start + elementIndex);

    public override void Unpin()
    {
    }

    protected override void Dispose(bool disposing) => _view.Dispose();
}
