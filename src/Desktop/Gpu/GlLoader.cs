using System.Runtime.InteropServices;
using Raylib_cs;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Our own OpenGL on the window's context, through the functions that the window's library has already found.</summary>
internal static class GlLoader
{
    private static readonly nint Library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);

    /// <summary>Valid from the opening of the window to its closing.</summary>
    public static unsafe GL Load() =>
        GL.GetApi(name => NativeLibrary.TryGetExport(Library, "glad_" + name, out nint address) ? *(nint*)address : 0);
}
