using System.Runtime.InteropServices;
using Raylib_cs;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Loads the OpenGL functions for the window's context, using the window library's function lookup.</summary>
internal static class GlLoader
{
    private static readonly nint Library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);

    /// <summary>The functions are valid while the window is open.</summary>
    public static unsafe GL Load() =>
        GL.GetApi(name => NativeLibrary.TryGetExport(Library, "glad_" + name, out nint address) ? *(nint*)address : 0);
}
