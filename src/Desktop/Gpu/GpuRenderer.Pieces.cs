/*
 * Draws one camera's view: DrawView uploads the matrices, fills the shadow map if the view has a
 * shadow matrix, then clears the target and draws the visible pieces. Both passes go through
 * DrawPieces, which cuts a list into runs of alike neighbours, and DrawRun, which picks the
 * program and sets material and probe values only when they changed. A running matrix index ties
 * the lists to the matrix buffer, so list order and upload order have to match.
 */
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

internal sealed partial class GpuRenderer
{
    /// <summary>Smaller draw calls let software rendering work on several of them on different cores.</summary>
    private const int VerticesAtOnce = 20000;

    private readonly MatrixBuffer matrices;
    private readonly ShadowMap shadowMap;
    private readonly DrawState state;

    private void DrawView(CameraView view)
    {
        matrices.Upload(view, out int casters);
        var block = new ViewBlock(view, world.RenderSettings, world.SceneTime);
        // BeginScreen, Blit and HandBack change programs and OpenGL state without telling this
        // object, so what it remembers from the last view may no longer hold.
        state.Forget();
        EndPass("preparation");
        if (view.WorldToShadow != null)
            DrawShadows(view, block, casters);
        EndPass("shadows");

        // DrawShadows leaves the sun's view in the shared buffer, so the camera's is set after it.
        SetView(block);
        BeginTarget(view.Target, view.Area);
        shadowMap.Bind();
        Clear(view);
        ShaderUse use = view.IsHighRange ? ShaderUse.HighRange : ShaderUse.Plain;
        if (view.WorldToShadow != null)
            use |= ShaderUse.Shadowed;
        if (view.Lights.Length > 0)
            use |= ShaderUse.Lamps;
        DrawPieces(view.Pieces, 0, use, view);
        EndTarget(view.Target);
        EndPass("scene");
    }

    /// <summary>
    /// The visible pieces have their matrices from index 0, the casters outside the picture from
    /// firstUnseen. Passing no view makes DrawPieces skip what casts no shadow and DrawRun ignore
    /// replacement shaders.
    /// </summary>
    private void DrawShadows(CameraView view, in ViewBlock block, int firstUnseen)
    {
        SetView(block.FromSun());
        shadowMap.Begin(world.RenderSettings.ShadowResolution);
        DrawPieces(view.Pieces, 0, ShaderUse.Depth);
        DrawPieces(view.UnseenCasters, firstUnseen, ShaderUse.Depth);
        shadowMap.End();
    }

    private void Clear(CameraView view)
    {
        ClearBufferMask what = view.Clear switch
        {
            CameraClear.Nothing => 0,
            CameraClear.DepthOnly => ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit,
            _ => ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit | ClearBufferMask.ColorBufferBit,
        };
        if (what == 0)
            return;
        Vector4 color = view.IsHighRange
            ? ViewBlock.Light(view.Background)
            : new(view.Background.r, view.Background.g, view.Background.b, view.Background.a);
        gl.ClearColor(color.x, color.y, color.z, color.w);
        // Clearing obeys the depth mask and the scissor but not the viewport: with the mask off
        // the old depth would stay, and without the scissor a camera with a small area would wipe
        // the whole target.
        gl.DepthMask(true);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor((int)view.Area.x, (int)view.Area.y, (uint)view.Area.width, (uint)view.Area.height);
        gl.Clear(what);
        gl.Disable(EnableCap.ScissorTest);
    }

    /// <summary>Draws consecutive pieces that differ only in their transforms with one instanced call.</summary>
    /// <param name="list">The pieces.</param>
    /// <param name="matrix">The index of the first one's matrix in the matrix buffer.</param>
    /// <param name="use">The shader variant for all of them.</param>
    /// <param name="view">The camera's view; null for the shadow map.</param>
    private void DrawPieces(DrawList list, int matrix, ShaderUse use, CameraView? view = null)
    {
        int vertices = 0;
        for (ReadOnlySpan<DrawItem> rest = list.Items; rest.Length > 0; )
        {
            ref readonly DrawItem first = ref rest[0];
            int count = CountAlike(rest);
            if (view != null || CastsShadow(first))
                DrawRun(first, matrix, count, use, view);
            // Skipped runs advance the index too, since their matrices take up places all the
            // same. Two skinned pieces with 30 bones each move it by 60, five rigid ones with
            // BoneCount 0 by 5.
            matrix += Math.Max(1, first.BoneCount) * count;
            rest = rest[count..];
            vertices += first.Mesh.VertexCount * count;
            if (!isSoftware || vertices < VerticesAtOnce)
                continue;
            gl.Flush();
            vertices = 0;
        }
    }

    private int CountAlike(ReadOnlySpan<DrawItem> items)
    {
        // In software, a mesh of 6000 vertices gives runs of at most 3 pieces. One of 30000 gives
        // 0, but count starts at 1, so a run is never empty and DrawPieces always moves on.
        int most = isSoftware ? VerticesAtOnce / Math.Max(1, items[0].Mesh.VertexCount) : items.Length;
        int count = 1;
        while (count < most && count < items.Length && IsAlike(items[0], items[count]))
            count++;
        return count;
    }

    private static ShaderUse UseOf(in DrawItem item, Shader shader, ShaderUse use)
    {
        if (item.BoneCount > 0)
            use |= ShaderUse.Skinned;
        if (item.Clip != null)
            use |= ShaderUse.Clipped;
        bool isLit = shader.Kind == ShaderKind.Surface && (use & ShaderUse.Depth) == 0;
        // A lightmap replaces the live shadow: & binds tighter than |, so Shadowed is removed
        // before Baked is added. The depth pass and other shader kinds ignore the lightmap.
        if (item.Lightmap != null && isLit)
            use = use & ~ShaderUse.Shadowed | ShaderUse.Baked;
        if (!item.ReceivesShadows)
            use &= ~ShaderUse.Shadowed;
        if (shader.Kind != ShaderKind.Surface)
            use &= ~(ShaderUse.Shadowed | ShaderUse.Lamps);
        return use;
    }

    private static bool CastsShadow(in DrawItem item) => item.CastsShadows && item.Material.Shader.CastsShadows;

    /// <summary>
    /// One instanced call has a single mesh part, program and set of uniforms, so whatever feeds
    /// these must be equal. The transforms may differ except in mirroring, which decides the
    /// winding of the whole run.
    /// </summary>
    private static bool IsAlike(in DrawItem a, in DrawItem b) =>
        a.Mesh == b.Mesh
        && a.Material == b.Material
        && a.SubMesh == b.SubMesh
        && a.BoneCount == b.BoneCount
        && a.ReceivesShadows == b.ReceivesShadows
        && a.CastsShadows == b.CastsShadows
        && a.World.IsMirroring == b.World.IsMirroring
        && a.Clip == b.Clip
        && a.Lightmap == b.Lightmap
        && a.LightmapArea == b.LightmapArea
        && a.Probe == b.Probe;

    private void DrawRun(in DrawItem item, int matrix, int count, ShaderUse use, CameraView? view)
    {
        Shader shader = view?.ReplacementShader ?? item.Material.Shader;
        // Two mirrorings cancel out: only a mirrored piece in a normal view, or a normal piece in
        // a mirrored view, has its winding turned. This comes before the swap below, so the state
        // follows the piece's own shader.
        state.Use(shader, use, view is { IsMirrored: true } != item.World.IsMirroring);
        if (view == null && shader is { IsCutout: false, VertexCode: "" })
            shader = Shader.Missing; // Opaque shapes need no code of their own for shadows, so all share one program.
        ShaderProgram program = ProgramOf(shader, UseOf(item, shader, use));
        if (state.Program != program)
            gl.UseProgram(program.Id);
        // Uniform values belong to a program, so another program needs them again even if the
        // material stays the same.
        if (state.Program != program || state.Material != item.Material)
            SetValues(program, item.Material.Values);
        if (program.HasProbe && (state.Program != program || state.Probe != item.Probe))
            SetProbe(program, item.Probe);
        (state.Program, state.Material, state.Probe) = (program, item.Material, item.Probe);
        if (item.Clip != null)
            SetClips(program, item.Clip);
        if (item.Lightmap != null)
            SetLightmap(program, item.Lightmap, item.LightmapArea);
        if (shader.Kind == ShaderKind.Sky)
            FillPicture();
        else
            DrawMesh(program, item, matrix, count);
    }

    private unsafe void DrawMesh(ShaderProgram program, in DrawItem item, int matrix, int count)
    {
        GpuMesh mesh = store.Get<GpuMesh>(item.Mesh);
        // A new GpuMesh has version -1 and is therefore uploaded on first use, later only after
        // the mesh has changed.
        if (mesh.Version != item.Mesh.Version)
            mesh.Upload(gl, item.Mesh);
        gl.BindVertexArray(mesh.VertexArray);
        gl.Uniform4(
            program.Instances,
            matrix,
            Math.Max(1, item.BoneCount),
            mesh.BonesPerVertex,
            item.World.IsMirroring ? -1 : 1
        );
        SubMesh part = item.Mesh.SubMeshes[item.SubMesh];
        // OpenGL takes the start in bytes, not indices: a part with FirstIndex 300 begins at byte
        // 1200.
        gl.DrawElementsInstanced(
            PrimitiveType.Triangles,
            (uint)part.IndexCount,
            DrawElementsType.UnsignedInt,
            (void*)(part.FirstIndex * sizeof(int)),
            (uint)count
        );
    }
}
