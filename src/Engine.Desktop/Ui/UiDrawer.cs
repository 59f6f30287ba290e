/*
 * Turns the current draw list into OpenGL calls. Update lets the batch build vertices and runs and
 * uploads them only if the batch reports a change; FindChanges then compares them with the last
 * ones, and Draw issues the runs of the passes that belong to one target. All quads share one
 * vertex array and one index buffer, whose content depends only on the number of quads. Update has
 * to come first in a frame, as the other two read what it left in the batch.
 */
using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>Draws the user interface over finished pictures. Sends nothing to the card while nothing changes.</summary>
internal sealed unsafe class UiDrawer : IDisposable
{
    private readonly GL gl;
    private readonly MaterialBinder binder;
    private readonly UiBatch batch;
    private readonly AtlasTexture? atlas;
    /// <summary>
    /// Three of these share one shader and differ by keyword, which is set on the material, so each
    /// needs a material of its own.
    /// </summary>
    private readonly Material shapes = new(Shader.Find("ui")!);
    private readonly Material moving = new(Shader.Find("ui")!);
    private readonly Material plain = new(Shader.Find("ui-plain")!);
    private readonly Material pictures = new(Shader.Find("ui")!);
    private readonly ShaderValues own = new();
    private readonly uint array;
    private readonly uint vertices;
    private readonly uint indices;
    private readonly uint frameBuffer;
    private readonly UiChanges changes = new();
    private bool hasChanged;
    /// <summary>
    /// Quads that the index buffer has room for. It only grows.
    /// </summary>
    private int quadRoom;

    public UiDrawer(GL gl, MaterialBinder binder, UiPainters? painters)
    {
        (this.gl, this.binder) = (gl, binder);
        batch = new UiBatch(painters);
        atlas = painters is null ? null : new AtlasTexture(gl, painters.Atlas);
        moving.SetKeyword("SMOOTH", true);
        pictures.SetKeyword("PICTURE", true);
        array = gl.GenVertexArray();
        vertices = gl.GenBuffer();
        indices = gl.GenBuffer();
        frameBuffer = gl.GenBuffer();
        // Has to follow the creation of the array and both buffers, because it records them.
        DescribeVertices();
    }

    public int Calls { get; private set; }

    /// <summary>Has everything sent to the card again.</summary>
    public void Invalidate() => batch.Invalidate();

    /// <summary>Takes over what the frame's layout made. Call it once a frame, before drawing.</summary>
    public void Update()
    {
        Calls = 0;
        // Without a change the buffers on the card still hold the right quads, and Draw can use
        // them again.
        if (!batch.Update(DrawList.Current))
        {
            hasChanged = false;
            return;
        }

        hasChanged = true;
        atlas?.Upload();
        // The array has to be bound before Reserve, since OpenGL keeps the index buffer's binding
        // as part of the vertex array.
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, batch.Vertices, BufferUsageARB.StreamDraw);
        Reserve(batch.Vertices.Length / 4);
    }

    /// <summary>Adds the parts of the window that look different since this was asked last.</summary>
    public void FindChanges(ChangedAreas areas) => changes.Find(batch.Vertices, batch.Runs, hasChanged, areas);

    /// <summary>Draws what belongs over the pictures of the cameras with this target into the bound one.</summary>
    public void Draw(RenderTexture? target, Vector2 size)
    {
        var passes = DrawList.Current.Passes;
        var isReady = false;
        // Passes and runs are paired by index, so the draw list has to be the one that Update saw.
        // Passes that the batch has no runs for are left out.
        for (var i = 0; i < passes.Length && i < batch.PassCount; i++)
        {
            var runs = batch.RunsOf(i);
            // A pass whose camera is missing or is no Camera counts as having no target, and is
            // drawn when target is null.
            if (runs.Length == 0 || (passes[i].Camera as Camera)?.Target != target)
            {
                continue;
            }

            // Frame values and vertex array are set up at the first run that is really drawn, so a
            // target without any costs no calls.
            if (!isReady)
            {
                Begin(size);
                isReady = true;
            }

            foreach (ref readonly var run in runs)
            {
                Draw(run);
            }
        }
    }

    public void Dispose()
    {
        atlas?.Dispose();
        gl.DeleteVertexArray(array);
        gl.DeleteBuffer(vertices);
        gl.DeleteBuffer(indices);
        gl.DeleteBuffer(frameBuffer);
    }

    /// <summary>
    /// Fills the uniform block with values for a surface of this size in pixels and binds the array
    /// that the draw calls read from.
    /// </summary>
    private void Begin(Vector2 size)
    {
        var values = FrameValues.OfPixels(size);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, GpuProgram.FrameBlock, frameBuffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameValues), &values, BufferUsageARB.StreamDraw);
        gl.BindVertexArray(array);
    }

    private void Draw(in UiRun run)
    {
        // A material of the run's own goes before the one for its kind.
        var material = run.Material is { } special ? special : run.Kind switch
        {
            UiRunKind.Shapes => shapes,
            UiRunKind.Moving => moving,
            UiRunKind.Plain => plain,
            _ => pictures,
        };
        // The same values serve all runs, so the texture of the run before must be taken out
        // first.
        own.ClearValues();
        if (run.Texture is not null)
        {
            own.SetTexture(Material.MainTextureId, run.Texture);
        }

        if (!binder.Bind(material, own))
        {
            return;
        }

        // The atlas is an array texture, bound here by hand to unit 0 instead of through the
        // values above.
        if (run.Kind is UiRunKind.Shapes or UiRunKind.Moving && atlas is not null)
        {
            gl.ActiveTexture(TextureUnit.Texture0);
            gl.BindTexture(TextureTarget.Texture2DArray, atlas.Id);
        }

        // Four vertices become six indices. A run with First 8 and Count 8 draws 12 indices from
        // index 12 on, which is byte 48, as OpenGL wants the start in bytes.
        gl.DrawElements(PrimitiveType.Triangles, (uint)(run.Count / 4 * 6), DrawElementsType.UnsignedInt, (void*)(run.First / 4 * 6 * sizeof(int)));
        Calls++;
    }

    private void DescribeVertices()
    {
        // The array notes the vertex buffer bound at each VertexAttribPointer call, and the index
        // buffer bound while it is itself bound. Hence all three come before the descriptions.
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        var size = (uint)sizeof(UiVertex);
        UiVertex v = default;
        Describe(VertexSlot.Position, 3, VertexAttribPointerType.Float, ref v.Position);
        Describe(VertexSlot.Color, 4, VertexAttribPointerType.UnsignedByte, ref v.Color);
        Describe(VertexSlot.Uv, 4, VertexAttribPointerType.Float, ref v.Uv0);
        Describe(VertexSlot.Uv + 1, 4, VertexAttribPointerType.Float, ref v.Uv1);
        Describe(VertexSlot.Uv + 2, 4, VertexAttribPointerType.Float, ref v.Uv2);
        Describe(VertexSlot.Uv + 3, 4, VertexAttribPointerType.Float, ref v.Uv3);

        void Describe<T>(uint slot, int channels, VertexAttribPointerType type, ref T field)
        {
            // The offset is measured as the distance between the field and the start of a sample
            // vertex, so it follows the layout of UiVertex by itself.
            var offset = Unsafe.ByteOffset(ref Unsafe.As<UiVertex, byte>(ref v), ref Unsafe.As<T, byte>(ref field));
            gl.EnableVertexAttribArray(slot);
            // Only bytes are normalised: a colour channel of 255 reaches the shader as 1.
            gl.VertexAttribPointer(slot, channels, type, type == VertexAttribPointerType.UnsignedByte, size, (void*)offset);
        }
    }

    /// <summary>
    /// Makes the index buffer large enough. The caller must have bound the vertex array.
    /// </summary>
    private void Reserve(int quads)
    {
        if (quads <= quadRoom)
        {
            return;
        }

        // Growing at least twofold keeps rebuilds rare: with room for 100, a need of 101 gives 200
        // quads and 1200 indices.
        quadRoom = Math.Max(quads, quadRoom * 2);
        var list = new int[quadRoom * 6];
        for (var i = 0; i < quadRoom; i++)
        {
            // Two triangles that share the diagonal from corner 0 to corner 2. Quad 1 gives 4, 5,
            // 6 and 6, 7, 4.
            ReadOnlySpan<int> quad = [i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 2, i * 4 + 3, i * 4];
            quad.CopyTo(list.AsSpan(i * 6));
        }

        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, list, BufferUsageARB.StaticDraw);
    }
}
