using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Draws what a camera sees into the bound target. Equal meshes of one material are drawn in one call; nothing is allocated
/// once the lists have grown.
/// </summary>
internal sealed unsafe class SceneDrawer : IDisposable
{
    /// <summary>What is drawn up to here covers the sky, which therefore comes after it.</summary>
    private const int LastSolidQueue = 2500;

    /// <summary>What is drawn up to here and leaves no depth is part of the sky.</summary>
    private const int LastSkyQueue = 1500;

    private readonly GL gl;
    private readonly MaterialBinder binder;
    private readonly GpuCache<Mesh, GpuMesh> meshes;
    private readonly uint frameBuffer;
    private readonly uint instanceBuffer;
    private readonly uint emptyArray;
    private readonly MadeGeometry made = new();
    private readonly Plane[] sides = new Plane[6];

    private ulong[] keys = new ulong[256];
    private int[] order = new int[256];
    private Item[] items = new Item[256];
    private Instance[] instances = new Instance[256];
    private int count;
    private int drawing;

    public SceneDrawer(GL gl, MaterialBinder binder)
    {
        this.gl = gl;
        this.binder = binder;
        meshes = new(_ => new GpuMesh(gl));
        frameBuffer = gl.GenBuffer();
        instanceBuffer = gl.GenBuffer();
        emptyArray = gl.GenVertexArray();
    }

    /// <summary>Calls and triangles since the last reset, for the developer's eyes.</summary>
    public int Calls { get; set; }

    /// <summary>Where something with hard edges was drawn since it was begun.</summary>
    public SolidParts Solids { get; } = new();

    /// <param name="kept">The last sky of the target, when that is wholly the camera's; nobody needs to have emptied it then.</param>
    /// <param name="apart">Only these layers are drawn, without a sky; 0 for all that no pass draws apart.</param>
    public void Draw(Camera camera, Vector2 size, Action<Camera, CameraStage>? passes = null, KeptSky? kept = null, RenderTexture? target = null, int apart = 0)
    {
        var values = FrameValues.Of(camera, size);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, GpuProgram.FrameBlock, frameBuffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameValues), &values, BufferUsageARB.StreamDraw);

        if (kept is null && apart == 0)
        {
            Wipe(camera);
        }

        Collect(camera, values, apart != 0 ? apart : ~LayersApart(camera));
        if (kept is not null)
        {
            AddLightsToSky();
        }

        Array.Sort(keys, order, 0, count);
        for (var i = 0; i < count; i++)
        {
            instances[i] = items[order[i]].Instance;
        }

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instanceBuffer);
        gl.BufferData<Instance>(BufferTargetARB.ArrayBuffer, instances.AsSpan(0, Math.Max(count, 1)), BufferUsageARB.StreamDraw);

        var solid = 0;
        while (solid < count && (int)(keys[solid] >> 51) <= LastSolidQueue)
        {
            solid++;
        }

        var sky = apart == 0 && camera.Clear == CameraClear.Sky && Surroundings.Sky is { } around && around != null ? around : null;
        var first = kept is null ? 0 : DrawSky(camera, kept, target!, sky, values);
        DrawRange(first, solid);
        if (sky is not null && kept is null)
        {
            DrawScreen(sky);
        }

        passes?.Invoke(camera, CameraStage.BeforeTransparent);
        DrawRange(solid, count);
        passes?.Invoke(camera, CameraStage.AfterTransparent);
        Array.Clear(items, 0, count);
    }

    /// <summary>Draws a material over the whole target.</summary>
    /// <param name="corners">Of the triangles that its shader makes: one that reaches beyond the target, or two.</param>
    public void DrawScreen(Material material, ShaderValues? own = null, uint corners = 3)
    {
        if (binder.Bind(material, own))
        {
            gl.BindVertexArray(emptyArray);
            gl.DrawArrays(PrimitiveType.Triangles, 0, corners);
            Calls++;
        }
    }

    /// <summary>Draws a material over those parts of the target that a mesh holds.</summary>
    public void DrawParts(Material material, ShaderValues own, Mesh parts)
    {
        var mesh = meshes.Get(parts);
        mesh.Upload(parts);
        if (binder.Bind(material, own))
        {
            mesh.Bind(instanceBuffer, 0);
            mesh.Draw(0, 1);
            Calls++;
        }
    }

    public void Sweep()
    {
        meshes.Sweep();
        made.Sweep();
    }

    public void Dispose()
    {
        meshes.Dispose();
        Solids.Dispose();
        gl.DeleteBuffer(frameBuffer);
        gl.DeleteBuffer(instanceBuffer);
        gl.DeleteVertexArray(emptyArray);
    }

    private static ulong KeyOf(Material material, Renderer renderer, GpuMaterial look, GpuMesh mesh, int part, float distance)
    {
        var key = (ulong)Math.Clamp(material.Queue, 0, 8191) << 51;
        if (material.Queue <= LastSolidQueue)
        {
            // Near things come first: the pixels behind them needn't be worked out then.
            var place = material.Shader.WritesDepth ? mesh.Place : 0;
            return key | (ulong)(look.Number & 0xFFFF) << 35 | (ulong)place << 23 | (ulong)(mesh.Number & 0x3FFFF) << 5 | (uint)(part & 31);
        }

        // The bits of positive numbers sort as the numbers do; turned round, the farthest comes first.
        return key | (ulong)Math.Clamp(renderer.SortingOrder + 4096, 0, 8191) << 38 | (ulong)~BitConverter.SingleToUInt32Bits(distance) << 6;
    }

    private static int LayersApart(Camera camera)
    {
        var layers = 0;
        foreach (var pass in camera.Passes)
        {
            layers |= pass.Enabled ? pass.Layers : 0;
        }

        return layers;
    }

    /// <summary>Empties the bound target as far as the camera wants that.</summary>
    /// <param name="isNew">It still holds the last picture.</param>
    private void Wipe(Camera camera, bool isNew = false)
    {
        if (camera.Clear == CameraClear.Nothing)
        {
            return;
        }

        var wipesColor = camera.Clear == CameraClear.Color || (camera.Clear == CameraClear.Sky && Surroundings.Sky == null);
        var color = wipesColor ? camera.Background : Color.Black;
        gl.DepthMask(true);
        gl.ClearColor(color.R * color.R, color.G * color.G, color.B * color.B, color.A);
        gl.Clear(wipesColor || isNew ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.DepthBufferBit);
    }

    private void Collect(Camera camera, in FrameValues values, int layers)
    {
        count = 0;
        drawing++;
        Frustum.FindPlanes(values.ViewProjection, sides);
        LodGroup.Choose(camera);
        var eye = camera.Transform.Position;
        var all = Renderer.All;
        for (var i = 0; i < all.Count; i++)
        {
            var renderer = all[i];
            var layer = renderer.SceneObject.Layer;
            if (renderer.IsOutOfDetail || !camera.Sees(layer) || (layers >> layer & 1) == 0 || renderer.SharedMaterials.Length == 0)
            {
                continue;
            }

            var box = renderer.Bounds;
            if (!Frustum.Sees(sides, box) || (renderer is MadeRenderer own && made.TryTake(own, camera)))
            {
                continue;
            }

            if (renderer.MeshFor(camera) is { } mesh && mesh != null)
            {
                if (Add(renderer, mesh, Vector3.Distance(eye, box.Center), box.Extents.Length()))
                {
                    Solids.Add(box, values.ViewProjection, camera.Viewport);
                }
            }
        }

        while (made.TryFinish(out var first, out var batch))
        {
            if (Add(first, batch, 0, 0))
            {
                Solids.Add(first.Bounds, values.ViewProjection, camera.Viewport);
            }
        }
    }

    /// <summary>Answers whether it has hard edges.</summary>
    private bool Add(Renderer renderer, Mesh mesh, float distance, float radius)
    {
        var isSolid = false;
        var gpuMesh = meshes.Get(mesh);
        gpuMesh.Upload(mesh);
        gpuMesh.PlaceIn(drawing, distance + radius);
        var own = renderer.HasValues ? renderer.Values : null;
        var materials = renderer.SharedMaterials;
        for (var i = 0; i < materials.Length; i++)
        {
            // More materials than parts draw the last part again.
            var part = Math.Min(i, mesh.Parts.Count - 1);
            if (materials[i] is not { } material || material == null || mesh.Parts[part].Count == 0)
            {
                continue;
            }

            if (material.Shader.IsRigid)
            {
                gpuMesh.Measure(mesh, part);
            }

            var gpuMaterial = binder.Get(material);
            if (count == keys.Length)
            {
                Grow();
            }

            var tint = own is not null && own.Has(Material.ColorId) ? own.GetVector(Material.ColorId)
                : material.Values.Has(Material.ColorId) ? material.Values.GetVector(Material.ColorId) : Vector4.One;
            tint = new Vector4(tint.X * tint.X, tint.Y * tint.Y, tint.Z * tint.Z, tint.W);
            keys[count] = KeyOf(material, renderer, gpuMaterial, gpuMesh, part, distance);
            order[count] = count;
            items[count++] = new Item(gpuMesh, material, IsOnlyTint(own) ? null : own, part, new Instance(renderer.Placement, tint));
            isSolid |= material.Shader.WritesDepth && material.Queue <= LastSolidQueue;
        }

        return isSolid;
    }

    private static bool IsOnlyTint(ShaderValues? own) =>
        own is null || (own.Textures.Count == 0 && own.Matrices.Count == 0 && own.Vectors.Count == (own.Has(Material.ColorId) ? 1 : 0));

    /// <summary>Where only light is added to a sky, the order doesn't matter: what shines evenly becomes a part of it, and is kept with it.</summary>
    private void AddLightsToSky()
    {
        for (var i = 0; i < count; i++)
        {
            if (items[i].Material.Queue > LastSkyQueue && items[i].Material.Shader.Blend != BlendMode.Additive)
            {
                return;
            }
        }

        for (var i = 0; i < count; i++)
        {
            if (items[i].Material.Queue > LastSkyQueue && items[i].Material.Shader.IsStill)
            {
                keys[i] = (ulong)LastSkyQueue << 51 | (uint)i;
            }
        }
    }

    /// <summary>Empties the target and draws the sky first, or puts the kept one in its place. Answers how many of the items it took.</summary>
    private int DrawSky(Camera camera, KeptSky kept, RenderTexture target, Material? around, in FrameValues values)
    {
        var end = 0;
        while (end < count && (int)(keys[end] >> 51) <= LastSkyQueue && !items[order[end]].Material.Shader.WritesDepth)
        {
            end++;
        }

        if (end == 0 && around is null)
        {
            Wipe(camera, isNew: true);
            return 0;
        }

        var look = LookOfSky(end, around, values);
        if (kept.TryShow(look, target))
        {
            gl.DepthMask(true);
            gl.Clear(ClearBufferMask.DepthBufferBit);
        }
        else
        {
            Wipe(camera, isNew: true);
            DrawRange(0, end);
            if (around is not null)
            {
                DrawScreen(around);
            }

            kept.Keep(look, target);
        }

        return end;
    }

    /// <summary>A number that changes with whatever the sky is drawn from. One that is infinitely far doesn't care where the camera is.</summary>
    private int LookOfSky(int end, Material? around, in FrameValues values)
    {
        var look = default(HashCode);
        look.Add(values.ClipToWorld);
        if (around is not null)
        {
            AddLook(ref look, around, null);
        }

        for (var i = 0; i < end; i++)
        {
            ref readonly var item = ref items[order[i]];
            look.Add(values.Eye);
            look.Add(item.Mesh.Number);
            look.Add(item.Mesh.Version);
            look.AddBytes(MemoryMarshal.AsBytes(instances.AsSpan(i, 1)));
            AddLook(ref look, item.Material, item.Values);
        }

        return look.ToHashCode();
    }

    private static void AddLook(ref HashCode look, Material material, ShaderValues? own)
    {
        look.Add(material.InstanceId);
        look.Add(material.Values.Version);
        look.Add(material.KeywordVersion);
        look.Add(own?.Version ?? 0);
    }

    private void DrawRange(int from, int to)
    {
        var isBound = false;
        for (var start = from; start < to;)
        {
            ref readonly var first = ref items[order[start]];
            // Other meshes with the look of the last one need nothing but themselves.
            isBound = (isBound && first.HasLookOf(items[order[start - 1]])) || binder.Bind(first.Material, first.Values);
            var end = start + 1;
            while (end < to && items[order[end]].IsLike(first))
            {
                end++;
            }

            if (isBound)
            {
                first.Mesh.Bind(instanceBuffer, start);
                if (end - start == 1 && first.Material.Shader.IsRigid)
                {
                    DrawSeen(first);
                }
                else
                {
                    first.Mesh.Draw(first.Part, end - start);
                }

                Calls++;
            }

            start = end;
        }
    }

    private void DrawSeen(in Item item)
    {
        Span<Plane> own = stackalloc Plane[sides.Length];
        for (var i = 0; i < own.Length; i++)
        {
            own[i] = item.Instance.ToOwn(sides[i]);
        }

        item.Mesh.DrawSeen(item.Part, own);
    }

    private void Grow()
    {
        var size = keys.Length * 2;
        Array.Resize(ref keys, size);
        Array.Resize(ref order, size);
        Array.Resize(ref items, size);
        Array.Resize(ref instances, size);
    }

    [StructLayout(LayoutKind.Auto)]
    private readonly record struct Item(GpuMesh Mesh, Material Material, ShaderValues? Values, int Part, Instance Instance)
    {
        public bool IsLike(in Item other) =>
            ReferenceEquals(Mesh, other.Mesh) && ReferenceEquals(Material, other.Material) && ReferenceEquals(Values, other.Values) && Part == other.Part;

        public bool HasLookOf(in Item other) => ReferenceEquals(Material, other.Material) && ShaderValues.AreSame(Values, other.Values);
    }
}
