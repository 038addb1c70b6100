using System.Runtime.InteropServices;

namespace Kestova.Engine;

/// <summary>
/// Many bytes for a moment, given back when they are disposed. A large array would stay garbage until the runtime's next
/// full collection, which may be a season away, and it would keep the room for more like it.
/// </summary>
public sealed unsafe class PassingBytes(int length) : IDisposable
{
    private byte* at = (byte*)NativeMemory.Alloc((nuint)length);

    /// <summary>Holds anything until it is written.</summary>
    public Span<byte> Span => at != null ? new(at, length) : throw new ObjectDisposedException(nameof(PassingBytes));

    public void Dispose()
    {
        NativeMemory.Free(at);
        at = null;
    }
}
