/*
 * Wraps NativeMemory for callers that hold blocks as plain addresses and keep track of the sizes
 * themselves. A block from Alloc, AllocAndZero or Resize stays allocated until it is passed to
 * Free or Resize.
 */
using System.Runtime.InteropServices;

namespace Lockstep.Util;

/// <summary>Allocates and frees native memory, which isn't garbage-collected.</summary>
public static unsafe class NativeHelper
{
    public const int STRUCT_PACK = 4;

    public class BufferSizeMissMatchException(string info) : Exception("Buffer Size miss match!! " + info);

    /// <summary>The contents are undefined.</summary>
    public static nint Alloc(int size) => (nint)NativeMemory.Alloc((nuint)size);

    public static nint AllocAndZero(int size) => (nint)NativeMemory.AllocZeroed((nuint)size);

    public static void Free(nint ptr)
    {
        // NativeMemory.Free would silently ignore a null pointer; here it throws.
        if (ptr == 0)
            NullPointer();
        NativeMemory.Free((void*)ptr);
    }

    public static void Zero(nint ptr, int size) => NativeMemory.Clear((void*)ptr, (nuint)size);

    /// <summary>
    /// The destination comes first here but second in NativeMemory.Copy, hence the swapped
    /// arguments.
    /// </summary>
    public static void Copy(nint dest, nint src, int size) => NativeMemory.Copy((void*)src, (void*)dest, (nuint)size);

    /// <summary>Moves the contents to a block of another size. Additional bytes are zero.</summary>
    public static nint Resize(nint src, int srcSize, int dstSize)
    {
        nint dest = AllocAndZero(dstSize);
        // Growing from 8 to 12 bytes copies 8 and leaves 4 zero; shrinking from 12 to 8 drops the
        // last 4.
        Copy(dest, src, System.Math.Min(srcSize, dstSize));
        // The old address is invalid from here on, so callers must go on with the returned one.
        Free(src);
        return dest;
    }

    public static void NullPointer() => throw new NullReferenceException("Method invoked on null pointer.");

    public static void ArrayOutOfRange() => throw new ArgumentOutOfRangeException(null, "Array index out of range");

    public static void BufferSizeMissMatch(string info) => throw new BufferSizeMissMatchException(info);
}
