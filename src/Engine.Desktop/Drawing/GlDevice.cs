using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;
using Vantro.Engine.Desktop.Ui;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Draws the scene with OpenGL. Cameras draw light into a target of sixteen bits a channel; what is finished from it goes to
/// the window or to the camera's own target, unless that holds light itself.
/// </summary>
public sealed unsafe class GlDevice : IGraphicsDevice, IDisposable
{
    private const int FramesBetweenSweeps = 120;
    private const int FramesBetweenPreparations = 8;

    /// <summary>The share of the window's width and height that the scene is drawn with where the processor draws.</summary>
    private const float SoftwareScale = 0.66f;

    /// <summary>Samples a pixel of a picture that is kept, which may take its time.</summary>
    private const int PictureSamples = 4;

    /// <summary>After so many pictures that changed everywhere the next one is expected to do so too.</summary>
    private const int WholeInARow = 3;

    private static readonly string[] SoftwareDrivers = ["llvmpipe", "softpipe", "SwiftShader", "Basic Render", "GDI Generic"];

    private static readonly int FaceId = NameHash.Of("_Face");

    private readonly GL gl;
    private readonly MaterialBinder binder;
    private readonly SceneDrawer scene;
    private readonly Finisher finisher;
    private readonly UiDrawer ui;
    private readonly Material plainCopy;
    private readonly Material enlarge;
    private readonly ShaderValues own = new();
    private readonly ScratchTargets scratch;
    private readonly Action<Camera, CameraStage> runPasses;
    private readonly SceneWatch watch = new();
    private readonly RenderTexture? scenery;
    private readonly RenderTexture? shown;
    private readonly KeptSky? sky;
    private readonly ChangedAreas changes = new();
    private readonly GpuClock? clock;
    private RenderTexture? light;
    private int frame;
    private bool isPicture;
    private int wholeInARow;

    /// <summary>The window has a newer picture than <see cref="shown"/>.</summary>
    private bool isBehind;

    public GlDevice(GL gl, UiPainters? painters)
    {
        this.gl = gl;
        Name = gl.GetStringS(StringName.Renderer);
        DeviceInfo.GraphicsName = Name;
        DeviceInfo.GraphicsVendor = gl.GetStringS(StringName.Vendor);
        DeviceInfo.GraphicsVersion = gl.GetStringS(StringName.Version);
        DeviceInfo.GraphicsShaderLevel = (gl.GetInteger(GetPName.MajorVersion) * 10) + gl.GetInteger(GetPName.MinorVersion);
        DeviceInfo.MaxTextureSize = gl.GetInteger(GetPName.MaxTextureSize);
        binder = new MaterialBinder(gl);
        IsSoftware = Array.Exists(SoftwareDrivers, driver => Name.Contains(driver, StringComparison.OrdinalIgnoreCase));
        if (IsSoftware)
        {
            DriverMemory.Keep();
            scenery = new RenderTexture(1, 1, format: TextureFormat.BGRA32) { Name = "scenery" };
            shown = new RenderTexture(1, 1, depth: false, format: TextureFormat.BGRA32) { Name = "window", Filter = TextureFilter.Point };
            sky = new KeptSky(binder);
        }
        else if (GpuClock.IsSupported(gl))
        {
            clock = new GpuClock(gl);
        }

        (Quality.Samples, Quality.SceneScale) = IsSoftware ? (1, SoftwareScale) : (4, 1);
        ShaderFile.RegisterOwn();
        scratch = new ScratchTargets(binder);
        scene = new SceneDrawer(gl, binder);
        plainCopy = new Material(Shader.Find("copy")!);
        enlarge = new Material(Shader.Find("enlarge")!);
        finisher = new Finisher(this);
        ui = new UiDrawer(gl, binder, painters);
        runPasses = RunPasses;
        gl.FrontFace(FrontFaceDirection.CW);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Enable(EnableCap.TextureCubeMapSeamless);
        SetMissingVertexData();
    }

    public string Name { get; }

    /// <summary>The processor draws: each pixel counts, and a sample costs as much as a pixel.</summary>
    public bool IsSoftware { get; }

    public double? FrameTime => clock?.FrameTime;

    /// <summary>Draw calls of the last frame.</summary>
    public int Calls { get; private set; }

    /// <summary>The last frame changed what the window shows.</summary>
    public bool HasNewPicture { get; private set; }

    internal UiDrawer Ui => ui;

    /// <summary>Draws what all cameras see: first those with a target of their own, then the window's.</summary>
    public void DrawFrame()
    {
        if (++frame % FramesBetweenSweeps == 0)
        {
            binder.Sweep();
            scene.Sweep();
        }

        if (IsSoftware && frame % FramesBetweenPreparations == 0)
        {
            DriverMemory.Prepare();
        }

        scratch.BeginFrame();
        scene.Calls = 0;
        clock?.Begin();
        binder.Programs.BeginFrame();
        ui.Update();
        var cameras = Camera.All;
        for (var i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Target is { } target && target != null && IsFirstOf(cameras, i))
            {
                DrawAll(target);
            }
        }

        if (scenery is null)
        {
            DrawAll(null);
            HasNewPicture = true;
        }
        else
        {
            DrawSparingly();
        }

        clock?.End();
        Calls = scene.Calls + ui.Calls;
    }

    /// <summary>Draws a frame that is kept as a picture: with all pixels and smooth edges also where the processor draws.</summary>
    public void DrawPicture()
    {
        isPicture = true;
        watch.Forget();
        DrawFrame();
        isPicture = false;
        watch.Forget();
    }

    /// <summary>Draws the next frame whole, also when nothing in it has changed.</summary>
    public void ShowAgain() => watch.Forget();

    public void Render(Camera camera)
    {
        // A destroyed target is none.
        var target = camera.Target == null ? null : camera.Target;
        Begin(target);
        Draw(camera);
        End(target);
    }

    public void Render(ReadOnlySpan<Camera> cameras, RenderTexture target)
    {
        if (IsShown(cameras))
        {
            Copy(scenery!, target);
            return;
        }

        Begin(target);
        foreach (var camera in cameras)
        {
            Draw(camera);
        }

        End(target);
    }

    public void RenderFace(Camera camera, RenderTexture cube, int face, int level = 0)
    {
        binder.Get(cube).BindTarget(cube, face, level);
        var size = new Vector2(Math.Max(1, cube.Width >> level));
        scene.Draw(camera, size);
    }

    public void Copy(Texture source, RenderTexture? target, Material? material = null, Rect? part = null)
    {
        own.ClearValues();
        own.SetTexture(Material.MainTextureId, source);
        for (var face = 0; face < (target != null && target!.IsCube ? 6 : 1); face++)
        {
            own.SetFloat(FaceId, face);
            Bind(target, face);
            gl.Disable(EnableCap.ScissorTest);
            if (part is { } share)
            {
                Cut(share, target == null ? Screen.Size : new Vector2(target!.Width, target.Height));
            }

            scene.DrawScreen(material == null ? plainCopy : material!, own);
        }

        gl.Disable(EnableCap.ScissorTest);

        if (target != null && target!.HasMips)
        {
            MakeMips(target);
        }
    }

    /// <summary>Draws a picture only into those parts of the target that a mesh holds. The material has the keyword "PARTS".</summary>
    internal void CopyParts(Texture source, RenderTexture target, Material material, Mesh parts)
    {
        own.ClearValues();
        own.SetTexture(Material.MainTextureId, source);
        Bind(target);
        scene.DrawParts(material, own, parts);
    }

    /// <summary>Copies a picture of the same size and format as it is, which takes a tenth of the time of drawing it.</summary>
    internal void CopyPixels(RenderTexture source, RenderTexture target) => binder.CopyPixels(source, target);

    public void CopyFaces(Texture source, RenderTexture cube, int level, Material material)
    {
        own.ClearValues();
        own.SetTexture(Material.MainTextureId, source);
        gl.Disable(EnableCap.ScissorTest);
        for (var face = 0; face < 6; face++)
        {
            own.SetFloat(FaceId, face);
            binder.Get(cube).BindTarget(cube, face, level);
            scene.DrawScreen(material, own);
        }
    }

    public void Upload(Texture texture) => binder.Get(texture);

    public void Read(RenderTexture source, Texture into)
    {
        if (PixelLayout.Of(into.Format) is not { BlockBytes: 0 } layout)
        {
            throw new ArgumentException($"Pixels cannot be read as {into.Format}.", nameof(into));
        }

        binder.Get(source).BindSource();
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        fixed (byte* bytes = into.Data)
        {
            gl.ReadPixels(0, 0, (uint)into.Width, (uint)into.Height, layout.Format, layout.Type, bytes);
        }
    }

    public void MakeMips(RenderTexture texture) => binder.Get(texture).MakeMips(texture.IsCube);

    public void Dispose()
    {
        clock?.Dispose();
        EngineObject.DestroyNow(scenery);
        EngineObject.DestroyNow(shown);
        sky?.Dispose();
        ui.Dispose();
        finisher.Dispose();
        scene.Dispose();
        binder.Dispose();
    }

    /// <summary>Whether cameras draw into it as it is, or leave a finished picture there.</summary>
    private static bool HoldsLight(RenderTexture target) =>
        target.IsCube || target.Format is TextureFormat.RGBAHalf or TextureFormat.RGBAFloat or TextureFormat.RHalf or TextureFormat.RFloat;

    private static bool IsFirstOf(IReadOnlyList<Camera> cameras, int index)
    {
        for (var i = 0; i < index; i++)
        {
            if (cameras[i].Target == cameras[index].Target)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Whether the scene's last picture shows just what these see. Drawing them again takes long where the processor does it.</summary>
    private bool IsShown(ReadOnlySpan<Camera> cameras)
    {
        var seen = 0;
        for (var i = 0; i < Camera.All.Count; i++)
        {
            if (Camera.All[i] is var camera && camera.Target == null && !camera.IsCovered)
            {
                seen += cameras.Contains(camera) ? 1 : cameras.Length + 1;
            }
        }

        // A window that has just changed still has the shape of before in it.
        return scenery is { Width: > 1 } && seen == cameras.Length && (shown!.Width, shown.Height) == (Screen.Width, Screen.Height);
    }

    private void DrawAll(RenderTexture? target)
    {
        Begin(target, target == null && StartsWithSky());
        if (target == null)
        {
            scene.Solids.Begin(light!.Width, light.Height);
        }

        var cameras = Camera.All;
        for (var i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Target == target && !(target == null && cameras[i].IsCovered))
            {
                Draw(cameras[i]);
            }
        }

        End(target);
    }

    /// <summary>Draws the scene only when it looks different, and the user interface only where it does.</summary>
    private void DrawSparingly()
    {
        changes.Clear();
        ui.FindChanges(changes);
        var isWhole = watch.Changed() || (shown!.Width, shown.Height) != (Screen.Width, Screen.Height);
        if (isWhole)
        {
            shown!.Resize(Screen.Width, Screen.Height);
            DrawAll(null);
        }

        HasNewPicture = isWhole || changes.All.Length > 0;
        if (!HasNewPicture)
        {
            return;
        }

        wholeInARow = isWhole ? wholeInARow + 1 : 0;
        if (isWhole || isBehind)
        {
            changes.Clear();
            changes.Add(new Rect(Vector2.Zero, Screen.Size));
        }

        // While all of it changes all the time, nobody needs the last picture.
        isBehind = wholeInARow > WholeInARow;
        Bind(isBehind ? null : shown);
        gl.Enable(EnableCap.ScissorTest);
        foreach (ref readonly var area in changes.All)
        {
            DrawOver(area);
        }

        gl.Disable(EnableCap.ScissorTest);
        if (!isBehind)
        {
            Bind(null);
            Fill(shown!);
        }
    }

    /// <summary>Puts the scene's last picture and the user interface into a part of the window's.</summary>
    private void DrawOver(in Rect area)
    {
        var seen = area.Intersect(new Rect(Vector2.Zero, Screen.Size));
        var (x, y) = ((int)seen.Min.X, (int)seen.Min.Y);
        gl.Scissor(x, y, (uint)(MathF.Ceiling(seen.Max.X) - x), (uint)(MathF.Ceiling(seen.Max.Y) - y));
        Fill(scenery!);
        ui.Draw(null, Screen.Size);
    }

    /// <summary>Covers the bound target with a picture.</summary>
    private void Fill(RenderTexture picture)
    {
        own.ClearValues();
        own.SetTexture(Material.MainTextureId, picture);
        scene.DrawScreen(enlarge, own, corners: 6);
    }

    /// <summary>Draws only into a part of the target. Neighbouring parts neither overlap nor leave a gap.</summary>
    private void Cut(in Rect share, Vector2 size)
    {
        var (min, max) = (share.Min * size, share.Max * size);
        var (x, y) = ((int)MathF.Round(min.X), (int)MathF.Round(min.Y));
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(x, y, (uint)((int)MathF.Round(max.X) - x), (uint)((int)MathF.Round(max.Y) - y));
    }

    /// <param name="isCovered">The first camera leaves nothing of the last picture: to empty that before takes longer than to put a kept sky over it.</param>
    private void Begin(RenderTexture? target, bool isCovered = false)
    {
        var scale = scenery is null || isPicture ? 1 : Quality.SceneScale;
        light = target != null && HoldsLight(target!) ? target
            : target == null ? Scratch((int)(Screen.Width * scale), (int)(Screen.Height * scale), 0) : Scratch(target!.Width, target.Height, 0);
        if (light == target)
        {
            // What it holds stays unless a camera wipes it.
            return;
        }

        if (isCovered)
        {
            return;
        }

        Bind(light);
        gl.Disable(EnableCap.ScissorTest);
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, target == null ? 1 : 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    private void End(RenderTexture? target)
    {
        gl.Disable(EnableCap.ScissorTest);
        if (target == null)
        {
            if (scenery is not null)
            {
                scenery.Resize(light!.Width, light.Height);
                if (scene.Solids.Any)
                {
                    // The finisher finds the edges of the picture by it.
                    Bind(scenery);
                    gl.DepthMask(true);
                    gl.Clear(ClearBufferMask.DepthBufferBit);
                }
            }

            finisher.FinishWindow(light!, scenery, scene.Solids);
            if (scenery is null)
            {
                ui.Draw(null, Screen.Size);
            }
        }
        else if (light != target)
        {
            finisher.Finish(light!, target!);
            ui.Draw(target, new Vector2(light!.Width, light.Height));
        }
        else if (target!.HasMips)
        {
            MakeMips(target);
        }
    }

    private void Draw(Camera camera)
    {
        BindPartOf(camera);
        scene.Draw(camera, PartOf(camera).Size, camera.Passes.Count > 0 ? runPasses : null, SkyOf(camera), light);
        RunPasses(camera, CameraStage.AfterAll);
    }

    /// <summary>Null unless the camera covers all of the window where the processor draws.</summary>
    private KeptSky? SkyOf(Camera camera) =>
        camera.Clear is CameraClear.Sky or CameraClear.Color && camera.Viewport == new Rect(0, 0, 1, 1) && camera.Target == null && !isPicture ? sky : null;

    /// <summary>Whether the first camera of the window covers what was there before.</summary>
    private bool StartsWithSky()
    {
        var cameras = Camera.All;
        for (var i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Target == null && !cameras[i].IsCovered)
            {
                return SkyOf(cameras[i]) is not null;
            }
        }

        return false;
    }

    private void BindPartOf(Camera camera)
    {
        Bind(light);
        var rect = PartOf(camera);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor((int)rect.Min.X, (int)rect.Min.Y, (uint)rect.Width, (uint)rect.Height);
        gl.Viewport((int)rect.Min.X, (int)rect.Min.Y, (uint)rect.Width, (uint)rect.Height);
    }

    /// <summary>Measures in pixels of what is drawn into, which may be fewer than the target has.</summary>
    private Rect PartOf(Camera camera)
    {
        var size = new Vector2(light!.Width, light.Height);
        return new Rect(camera.Viewport.Min * size, camera.Viewport.Size * size);
    }

    private void RunPasses(Camera camera, CameraStage stage)
    {
        foreach (var pass in camera.Passes)
        {
            if (!pass.Enabled || pass.Stage != stage)
            {
                continue;
            }

            if (pass is { Layers: not 0, Source: RenderTexture apart })
            {
                DrawApart(camera, pass.Layers, apart, pass.Material);
                Copy(apart, light, pass.Material, camera.Viewport);
            }
            else if (pass.Target != null || pass.Source != null)
            {
                Copy(pass.Source == null ? light! : pass.Source!, pass.Target == null ? light : pass.Target, pass.Material);
            }
            else
            {
                // A picture cannot be read and written at once.
                var copy = Scratch(light!.Width, light.Height, 1);
                Copy(light, copy, pass.Material);
                Copy(copy, light);
            }

            BindPartOf(camera);
        }
    }

    /// <summary>Draws layers into a target of another size, behind what is solid in the picture so far.</summary>
    /// <param name="over">Lays them over the picture; it is told the depth of both.</param>
    private void DrawApart(Camera camera, int layers, RenderTexture target, Material over)
    {
        // Depth with several samples a pixel can't be copied to another size, nor can a target be read while it is drawn into.
        var solid = Scratch(light!.Width, light.Height, 2);
        binder.CopyDepth(light, solid);
        binder.CopyDepth(solid, target);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        var size = new Vector2(target.Width, target.Height);
        var (corner, part) = (camera.Viewport.Min * size, camera.Viewport.Size * size);
        gl.Viewport((int)corner.X, (int)corner.Y, (uint)part.X, (uint)part.Y);
        scene.Draw(camera, part, apart: layers);
        over.Values.SetTexture(MaterialBinder.SceneDepthId, solid);
        over.Values.SetTexture(MaterialBinder.ApartDepthId, target);
    }

    private void Bind(RenderTexture? target, int face = 0)
    {
        if (target == null)
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            gl.Viewport(0, 0, (uint)Screen.Width, (uint)Screen.Height);
        }
        else
        {
            binder.Get(target!).BindTarget(target!, face);
        }
    }

    private RenderTexture Scratch(int width, int height, int use)
    {
        // Only what the scene itself is drawn into has edges to smooth.
        var samples = use > 0 ? 1 : isPicture ? Math.Max(Quality.Samples, PictureSamples) : IsSoftware ? 1 : Quality.Samples;
        return scratch.Get(width, height, use, samples);
    }

    /// <summary>What shaders read where a mesh has no such list.</summary>
    private void SetMissingVertexData()
    {
        gl.VertexAttrib4(VertexSlot.Normal, 0, 1, 0, 0);
        gl.VertexAttrib4(VertexSlot.Tangent, 1, 0, 0, 1);
        gl.VertexAttrib4(VertexSlot.Color, 1, 1, 1, 1);
        for (var i = 0u; i < 4; i++)
        {
            gl.VertexAttrib4(VertexSlot.Uv + i, 0, 0, 0, 0);
        }

        gl.VertexAttrib4(VertexSlot.Place, 1, 0, 0, 0);
        gl.VertexAttrib4(VertexSlot.Place + 1, 0, 1, 0, 0);
        gl.VertexAttrib4(VertexSlot.Place + 2, 0, 0, 1, 0);
        gl.VertexAttrib4(VertexSlot.Tint, 1, 1, 1, 1);
    }
}
