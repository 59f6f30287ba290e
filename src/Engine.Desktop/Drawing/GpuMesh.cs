using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>A mesh on the graphics card.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private static int lastNumber;

    private readonly GL gl;
    private readonly uint array;
    private readonly uint vertices;
    private readonly uint indices;
    private readonly List<(int First, int Count)> parts = [];
    private readonly Dictionary<int, MeshRuns> runs = [];
    private int lastDrawing;

    public GpuMesh(GL gl)
    {
        this.gl = gl;
        array = gl.GenVertexArray();
        vertices = gl.GenBuffer();
        indices = gl.GenBuffer();
    }

    /// <summary>Small and unique, so that it fits into a sorting key.</summary>
    public int Number { get; } = ++lastNumber;

    /// <summary>The version of the mesh that it holds.</summary>
    public int Version { get; private set; } = -1;

    /// <summary>From near to far among all that is drawn now, in twelve bits.</summary>
    public uint Place { get; private set; }

    public void Upload(Mesh mesh)
    {
        if (Version == mesh.Version)
        {
            return;
        }

        Version = mesh.Version;
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        var size = Size(mesh.Positions) + Size(mesh.Normals) + Size(mesh.Tangents) + Size(mesh.Colors);
        for (var i = 0; i < mesh.Uv.Count; i++)
        {
            size += Size(mesh.Uv[i]);
        }

        // Filled without data first: the card may still read the old ones.
        gl.BufferData(BufferTargetARB.ArrayBuffer, size, null, BufferUsageARB.DynamicDraw);
        nint at = 0;
        Put(VertexSlot.Position, 3, mesh.Positions, ref at);
        Put(VertexSlot.Normal, 3, mesh.Normals, ref at);
        Put(VertexSlot.Tangent, 4, mesh.Tangents, ref at);
        Put(VertexSlot.Color, 4, mesh.Colors, ref at);
        for (var i = 0; i < mesh.Uv.Count; i++)
        {
            Put(VertexSlot.Uv + (uint)i, 4, mesh.Uv[i], ref at);
        }

        UploadParts(mesh);
    }

    /// <summary>Tells how far a thing with this mesh reaches. The first one decides for all, as equal things are drawn in one call.</summary>
    /// <param name="drawing">The number of the picture that is being drawn.</param>
    public void PlaceIn(int drawing, float reach)
    {
        if (lastDrawing != drawing)
        {
            // The bits of positive numbers sort as the numbers do.
            (lastDrawing, Place) = (drawing, BitConverter.SingleToUInt32Bits(reach) >> 19);
        }
    }

    public void Draw(int part, int instances)
    {
        var (first, count) = parts[part];
        if (count > 0)
        {
            gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)count, DrawElementsType.UnsignedInt, (void*)(first * sizeof(int)), (uint)instances);
        }
    }

    /// <summary>Lets <see cref="DrawSeen"/> know where the triangles of a part lie.</summary>
    public void Measure(Mesh mesh, int part)
    {
        if (!runs.ContainsKey(part))
        {
            runs.Add(part, new MeshRuns(mesh.Positions, mesh.Parts[part], parts[part].First));
        }
    }

    /// <summary>Draws one thing without what is out of view.</summary>
    /// <param name="sides">Of what the camera sees, in the space of the mesh.</param>
    public void DrawSeen(int part, ReadOnlySpan<Plane> sides)
    {
        var seen = runs[part];
        seen.Find(sides);
        fixed (uint* counts = seen.Counts)
        fixed (nint* starts = seen.Starts)
        {
            gl.MultiDrawElements(PrimitiveType.Triangles, counts, DrawElementsType.UnsignedInt, (void**)starts, (uint)seen.Counts.Length);
        }
    }

    /// <summary>Binds the mesh with the instances that begin at a place of the bound buffer.</summary>
    public void Bind(uint instanceBuffer, int firstInstance)
    {
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instanceBuffer);
        for (var i = 0u; i < 4; i++)
        {
            var slot = VertexSlot.Place + i;
            gl.EnableVertexAttribArray(slot);
            gl.VertexAttribPointer(slot, 4, VertexAttribPointerType.Float, false, (uint)sizeof(Instance),
                (void*)(firstInstance * sizeof(Instance) + i * sizeof(Vector4)));
            gl.VertexAttribDivisor(slot, 1);
        }
    }

    public void Dispose()
    {
        gl.DeleteVertexArray(array);
        gl.DeleteBuffer(vertices);
        gl.DeleteBuffer(indices);
    }

    private static nuint Size<T>(List<T> list) where T : unmanaged => (nuint)(list.Count * sizeof(T));

    private void Put<T>(uint slot, int channels, List<T> list, ref nint at) where T : unmanaged
    {
        if (list.Count == 0)
        {
            // The shader then reads the constant that the device set for all meshes.
            gl.DisableVertexAttribArray(slot);
            return;
        }

        gl.BufferSubData<T>(BufferTargetARB.ArrayBuffer, at, CollectionsMarshal.AsSpan(list));
        gl.EnableVertexAttribArray(slot);
        gl.VertexAttribPointer(slot, channels, VertexAttribPointerType.Float, false, (uint)sizeof(T), (void*)at);
        at += (nint)Size(list);
    }

    private void UploadParts(Mesh mesh)
    {
        parts.Clear();
        runs.Clear();
        var count = 0;
        foreach (var part in mesh.Parts)
        {
            parts.Add((count, part.Count));
            count += part.Count;
        }

        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(count * sizeof(int)), null, BufferUsageARB.DynamicDraw);
        for (var i = 0; i < parts.Count; i++)
        {
            gl.BufferSubData<int>(BufferTargetARB.ElementArrayBuffer, parts[i].First * sizeof(int), CollectionsMarshal.AsSpan(mesh.Parts[i]));
        }
    }
}
