/*
 * Draws small scenes with a real OpenGL device and checks single points of the result. A test
 * opens a Studio, adds squares, cameras or passes, and calls Draw, which answers a function from a
 * point to its colour; both axes run from -1 to 1, with y upwards. The size given to AddSquare is
 * half its side, so a square of 1 fills the view, and a smaller z is nearer to the camera. The
 * engine's state is static, so the class shares the "engine" collection and each studio is
 * disposed at the end of its test.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Runtime.CompilerServices;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;
using GetPName = Silk.NET.OpenGL.GetPName;

namespace Orvex.Engine.Tests.Drawing;

[Collection("engine")]
public sealed class DrawingTests
{
    /// <summary>
    /// Colours mix as light, and light is about the square of the shown value: 0.6 is 0.36 of
    /// light, half of that is 0.18, and its root is the 0.424 expected in many tests here.
    /// </summary>
    private static readonly Color Red = new(0.6f, 0, 0), Green = new(0, 0.6f, 0), Blue = new(0, 0, 0.6f), Half = new(0, 0.6f, 0, 0.5f);

    [Fact]
    public void Near_things_hide_far_ones_and_layers_hide_all()
    {
        using var studio = new Studio();
        Studio.AddSquare(new(0, 0, 5), 0.8f, Studio.Unlit(Red));
        Studio.AddSquare(new(0.4f, 0, 3), 0.4f, Studio.Unlit(Green));
        // The nearest square would cover everything; layer 5 is taken out of the camera's mask, so
        // it must not show.
        Studio.AddSquare(new(0, 0, 1), 1, Studio.Unlit(Blue)).SceneObject.Layer = 5;
        studio.Camera.CullingMask = ~(1 << 5);
        var at = studio.Draw();
        // Green reaches from 0 to 0.8, so at -0.5 the far red is seen, at 0.4 the nearer green,
        // and at -0.95 nothing, as red ends at 0.8.
        Studio.AssertColor(Red, at(-0.5f, 0));
        Studio.AssertColor(Green, at(0.4f, 0));
        Studio.AssertColor(Color.Black, at(-0.95f, 0));
    }

    /// <summary>The studio fails when the log tells of an error. Other tests know shaders that are only a name.</summary>
    [Fact]
    public void All_shaders_compile()
    {
        using var studio = new Studio();
        // A shader is compiled when something is drawn with it, so each gets a square. Where the
        // squares lie does not matter, because no colour is checked.
        foreach (var shader in Shader.All.Where(static shader => shader.Text != ""))
        {
            Studio.AddSquare(new(0, 0, 5), 1, new Material(shader));
        }

        studio.Draw();
    }

    [Fact]
    public void Seen_through_things_mix_from_far_to_near()
    {
        using var studio = new Studio();
        // Added as near, far, middle, so that neither this order nor its reverse gives the right
        // mix by chance.
        Studio.AddSquare(new(0, 0, 3), 1, Studio.Unlit(Half, shader: "see-through"));
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Red));
        Studio.AddSquare(new(0, 0, 4), 1, Studio.Unlit(new Color(0, 0, 0.6f, 0.5f), shader: "see-through"));
        var color = studio.Draw()(0, 0);
        // Half of the green light, a quarter of the blue and of the red; a screen shows the root of light.
        Studio.AssertColor(new Color(0.3f, 0.424f, 0.3f), color with { A = 1 });
    }

    [Fact]
    public void A_part_of_a_picture_comes_alone()
    {
        using var studio = new Studio();
        // Point filtering keeps neighbouring pixels from mixing at the places that are read.
        var texture = new Texture(4, 4) { Filter = TextureFilter.Point };
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Color.White, texture));
        Paint(Red);
        // Uploads columns 0 and 1. Paint fills the whole picture in memory, so what is shown
        // depends on the part that was sent.
        texture.Apply(new TexturePart(0, 0, 2, 4));
        Studio.AssertColor(Red, studio.Draw()(-0.5f, 0));

        Paint(Green);
        // Sends columns 2 and 3 of rows 1 to 3. The left half must still show the red of the
        // earlier upload, although it is green in memory by now.
        texture.Apply(new TexturePart(2, 1, 2, 3));
        var at = studio.Draw();
        Studio.AssertColor(Red, at(-0.5f, 0));
        // Height -0.25 is row (-0.25 + 1) / 2 * 4 = 1.5, thus row 1, the lowest that was sent;
        // 0.75 falls into row 3, the highest.
        Studio.AssertColor(Green, at(0.5f, -0.25f));
        Studio.AssertColor(Green, at(0.5f, 0.75f));

        texture.Apply();
        Studio.AssertColor(Green, studio.Draw()(-0.5f, 0));

        void Paint(Color color)
        {
            for (var i = 0; i < 16; i++)
            {
                texture.SetPixel(i % 4, i / 4, color);
            }
        }
    }

    [Fact]
    public void Whoever_shows_a_target_that_nobody_has_drawn_into_goes_on_drawing_where_it_was()
    {
        using var studio = new Studio();
        studio.Draw();
        // Creating a target binds its own framebuffer, so the binding from before has to be
        // restored; else later drawing would land in the empty target.
        var drawnInto = studio.Gl.GetInteger(GetPName.DrawFramebufferBinding);
        var empty = new RenderTexture(8, 8, samples: 4);
        studio.Device.Upload(empty);
        Assert.Equal(drawnInto, studio.Gl.GetInteger(GetPName.DrawFramebufferBinding));
        // A new size makes the target be built again, which must restore the binding just as the
        // first time.
        empty.Resize(16, 8);
        studio.Device.Upload(empty);
        Assert.Equal(drawnInto, studio.Gl.GetInteger(GetPName.DrawFramebufferBinding));
    }

    [Fact]
    public void Each_camera_sees_the_level_of_detail_that_its_distance_asks_for()
    {
        using var studio = new Studio();
        var group = new SceneObject("group").AddComponent<LodGroup>();
        // Green is nearer and would win if both levels were drawn, so seeing red also proves that
        // the coarse one is hidden.
        var (fine, coarse) = (Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Red)), Studio.AddSquare(new(0, 0, 4), 1, Studio.Unlit(Green)));
        (group.Size, group.Levels) = (2, [new() { ScreenHeight = 0.5f, Renderers = [fine] }, new() { ScreenHeight = 0.1f, Renderers = [coarse] }]);
        Studio.AssertColor(Red, studio.Draw()(0, 0));
        // The share of the screen is the group's size through the view's full height: 2 / 8 = 0.25
        // lies between 0.1 and 0.5 and picks the coarse level. With 20 it is 2 / 40 = 0.05, below
        // the last level, and nothing is drawn.
        studio.Camera.OrthographicSize = 4;
        Studio.AssertColor(Green, studio.Draw()(0, 0));
        studio.Camera.OrthographicSize = 20;
        Studio.AssertColor(Color.Black, studio.Draw()(0, 0));
    }

    [Fact]
    public void A_thousand_equal_things_take_no_more_calls_than_one()
    {
        using var studio = new Studio();
        var material = Studio.Unlit(Red);
        var mesh = Studio.AddSquare(new(0, 0, 5), 0.1f, material).Mesh;
        studio.Draw();
        // The first frame also draws the empty window.
        studio.Draw();
        // Taken after the second frame and compared with a later one, so it has to be the count of
        // a single frame.
        var calls = studio.Device.Calls;
        for (var i = 0; i < 999; i++)
        {
            var renderer = new SceneObject("one").AddComponent<MeshRenderer>();
            (renderer.Mesh, renderer.SharedMaterial) = (mesh, material);
            // Values of its own must not take a renderer out of the shared call. The last one is
            // green, to show that the values reach the right copy.
            renderer.Values.SetColor("_Color", i == 998 ? Green : Red);
            // Spreads the squares over 30 columns, with i / 30 as a whole number for the row.
            // Number 998 stands in column 8 and row 33, near (-0.47, 0.94), and at depth 4.002
            // lies before all others.
            renderer.Transform.Position = new Vector3(i % 30 / 15f - 1, i / 30 / 17f - 1, 5 - i * 0.001f);
        }

        var at = studio.Draw();
        Assert.Equal(calls, studio.Device.Calls);
        Studio.AssertColor(Green, at(998 % 30 / 15f - 1, 998 / 30 / 17f - 1));
    }

    /// <summary>
    /// The formats order their bytes differently, so a mistaken order would show as swapped
    /// colours.
    /// </summary>
    [Theory]
    [InlineData(TextureFormat.RGBA32)]
    [InlineData(TextureFormat.ARGB32)]
    [InlineData(TextureFormat.BGRA32)]
    [InlineData(TextureFormat.RGB24)]
    public void Pictures_keep_their_colours_and_stand_upright(TextureFormat format)
    {
        using var studio = new Studio();
        var picture = new Texture(2, 2, format) { Filter = TextureFilter.Point };
        // Row 0 is the bottom row: pixel (0, 0) has to appear at the lower left, and (0, 1) above
        // it.
        picture.SetPixel(0, 0, Red);
        picture.SetPixel(1, 0, Green);
        picture.SetPixel(0, 1, Blue);
        picture.Apply();
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Color.White, picture));
        var at = studio.Draw();
        Studio.AssertColor(Red, at(-0.5f, -0.5f));
        Studio.AssertColor(Green, at(0.5f, -0.5f));
        Studio.AssertColor(Blue, at(-0.5f, 0.5f));
    }

    [Fact]
    public void Pictures_seen_at_a_slant_follow_the_setting_at_once()
    {
        using var studio = new Studio();
        var stripes = new Texture(64, 64, mips: true);
        for (var i = 0; i < 64 * 64; i++)
        {
            // The whole-number division makes upright stripes 8 pixels wide, since a full row of
            // 64 adds an even 8 to i / 8: column 9 gives 1 and is green in each row.
            stripes.SetPixel(i % 64, i / 64, i / 8 % 2 == 0 ? Red : Green);
        }

        stripes.Apply();
        // Squeezing the height to a sixteenth shrinks the picture far more in one direction.
        // Without anisotropic filtering a small mip level is chosen for both, and the stripes run
        // together.
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Color.White, stripes)).Transform.LocalScale = new(1, 1 / 16f, 1);
        var before = Quality.Anisotropic;
        try
        {
            Quality.Anisotropic = AnisotropicFiltering.Enable;
            // 0.14 is column 1.14 / 2 * 64 = 36, in the stripe from 32 to 39, which is red when
            // sharp. Blurred, it takes on some green.
            Studio.AssertColor(Red, studio.Draw()(0.14f, 0));
            Quality.Anisotropic = AnisotropicFiltering.Disable;
            Assert.True(studio.Draw()(0.14f, 0).G > 0.2f);
            // Switching back shows that the setting also reaches a texture that has been uploaded
            // and drawn before.
            Quality.Anisotropic = AnisotropicFiltering.Enable;
            Studio.AssertColor(Red, studio.Draw()(0.14f, 0));
        }
        finally
        {
            // The setting is static and would otherwise change the tests that follow.
            Quality.Anisotropic = before;
        }
    }

    [Fact]
    public void A_camera_can_draw_into_a_picture_of_the_scene()
    {
        using var studio = new Studio();
        var screen = new RenderTexture(32, 32);
        var other = Studio.AddCamera(screen);
        // The two cameras see different layers, so green can reach the main view just by way of
        // the picture.
        other.CullingMask = 1 << 3;
        Studio.AddSquare(new(-0.5f, 0.5f, 5), 0.4f, Studio.Unlit(Green)).SceneObject.Layer = 3;
        studio.Camera.CullingMask = 1;
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Color.White, screen));
        // Drawn twice, so that the picture is filled when the main camera shows it, whichever
        // camera goes first.
        studio.Draw();
        var at = studio.Draw();
        Studio.AssertColor(Green, at(-0.5f, 0.5f));
        Studio.AssertColor(Color.Black, at(0.5f, -0.5f));
    }

    [Fact]
    public void Two_cameras_share_a_picture_side_by_side()
    {
        using var studio = new Studio();
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Red));
        Studio.AddSquare(new(0, 0, 4), 1, Studio.Unlit(Half, shader: "see-through")).SceneObject.Layer = 2;
        // Both cameras draw into one target. The second has the right half and the higher Depth,
        // and it must neither wipe the left half nor spread its copy pass over it.
        var other = Studio.AddCamera(studio.Camera.Target);
        (other.Viewport, other.Depth) = (new Rect(0.5f, 0, 0.5f, 1), 1);
        other.Passes.Add(new CameraPass(CameraStage.BeforeTransparent, new Material(Shader.Find("copy")!)));
        studio.Camera.CullingMask = 1;
        var at = studio.Draw();
        Studio.AssertColor(Red, at(-0.5f, 0));
        // The half-transparent layer is seen by the second camera alone, so half of the green
        // light and half of the red meet here and stay out of the left half.
        Studio.AssertColor(new Color(0.424f, 0.424f, 0), at(0.5f, 0) with { A = 1 });
    }

    [Fact]
    public void A_pass_repaints_what_its_camera_drew()
    {
        using var studio = new Studio();
        Studio.AddSquare(new(0, 0, 5), 0.3f, Studio.Unlit(Red));
        var blur = new Material(Shader.Find("blur")!);
        blur.Values.SetFloat("_Radius", 10);
        // The square ends at 0.3, so 0.4 is black until the blur carries some red outwards, though
        // less than the full 0.6.
        var sharp = studio.Draw()(0.4f, 0);
        studio.Camera.Passes.Add(new CameraPass(CameraStage.AfterAll, blur));
        var soft = studio.Draw()(0.4f, 0);
        Studio.AssertColor(Color.Black, sharp);
        Assert.InRange(soft.R, 0.1f, 0.55f);
    }

    [Fact]
    public void Passes_of_many_cameras_take_no_target_from_each_other()
    {
        using var studio = new Studio();
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Red));
        // Ten targets of different sizes make the passes need ten different helper targets in one
        // frame; mixing them up would spoil a picture.
        for (var size = 10; size < 20; size++)
        {
            Studio.AddCamera(new RenderTexture(size, size)).Passes.Add(new CameraPass(CameraStage.AfterAll, new Material(Shader.Find("copy")!)));
        }

        studio.Draw();
        foreach (var camera in Camera.All.Where(c => c.Target != null && c.Target != studio.Camera.Target))
        {
            var picture = new Texture(camera.Target!.Width, camera.Target.Height);
            studio.Device.Read(camera.Target, picture);
            // Pixel (5, 5) lies inside even the smallest picture of 10 by 10.
            Studio.AssertColor(Red, picture.GetPixel(5, 5));
        }
    }

    [Fact]
    public void A_pass_with_a_picture_of_its_own_lies_over_the_scene()
    {
        using var studio = new Studio();
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Red));
        var veil = new Material(Shader.Find("veil")!);
        // With a Source the pass paints that picture instead of what the camera drew. At _Alpha 0
        // the scene must show through unchanged.
        studio.Camera.Passes.Add(new CameraPass(CameraStage.BeforeTransparent, veil) { Source = Texture.OfColor(Green) });
        Studio.AssertColor(Green, studio.Draw()(0, 0));
        veil.Values.SetFloat("_Alpha", 0);
        Studio.AssertColor(Red, studio.Draw()(0, 0));
    }

    /// <summary>A kept picture has several samples a pixel, whose depth takes another way.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Layers_drawn_apart_with_fewer_pixels_stay_behind_what_is_solid(bool isPicture)
    {
        using var studio = new Studio();
        // The veil at depth 4 lies behind the left square at 3 and before the right one at 5, so
        // it may tint the right side alone.
        Studio.AddSquare(new(-0.5f, 0, 3), 0.5f, Studio.Unlit(Red));
        Studio.AddSquare(new(0.5f, 0, 5), 0.5f, Studio.Unlit(Red));
        Studio.AddSquare(new(0, 0, 4), 0.9f, Studio.Unlit(Half, shader: "see-through")).SceneObject.Layer = 3;
        // A quarter of the width and height, so the depth of the full picture has to be matched to
        // far coarser pixels.
        var apart = new RenderTexture(Studio.Size / 4, Studio.Size / 4, format: TextureFormat.RGBAHalf);
        var over = new Material(Shader.Find("apart")!);
        over.Values.SetFloat("_Hides", 1);
        over.Values.SetFloat("_Threshold", 0.001f);
        // Layers picks what is drawn apart into Source, and the pass then lays it over the
        // finished picture.
        studio.Camera.Passes.Add(new CameraPass(CameraStage.AfterAll, over) { Source = apart, Layers = 1 << 3 });
        var at = studio.Draw(isPicture);
        Studio.AssertColor(Red, at(-0.5f, 0));
        Studio.AssertColor(new Color(0.424f, 0.424f, 0), at(0.5f, 0) with { A = 1 });
        Studio.AssertColor(Color.Black, at(0.5f, 0.95f) with { A = 1 });
        // Edges are as sharp as in the picture.
        Studio.AssertColor(Red, at(-0.02f, 0));
        // Just beside the edge at 0, the tint must begin at once and not after a coarse pixel.
        Studio.AssertColor(new Color(0.424f, 0.424f, 0), at(0.02f, 0) with { A = 1 });

        over.Values.SetFloat("_Hides", 0);
        // With _Hides at 0 the veil adds its light and takes none away: red stays at 0.6, and half
        // of the green comes on top as 0.424.
        Studio.AssertColor(new Color(0.6f, 0.424f, 0), studio.Draw(isPicture)(0.5f, 0) with { A = 1 });
    }

    [Fact]
    public void Particles_and_trails_shine()
    {
        using var studio = new Studio();
        var line = new SceneObject("line").AddComponent<LineRenderer>();
        line.SharedMaterial = Studio.Unlit(Color.White, shader: "beam");
        line.Width = 0.3f;
        line.SetPoints([new(-1, 0.5f, 5), new(1, 0.5f, 5)]);
        var sparks = new SceneObject("sparks").AddComponent<ParticleSystem>();
        sparks.SharedMaterial = Studio.Unlit(Color.White, shader: "spark");
        sparks.Transform.Position = new Vector3(0, -0.5f, 5);
        (sparks.StartSpeed, sparks.StartSize, sparks.ShapeSize, sparks.Rate) = (0, 0.5f, Vector3.Zero, 100);
        sparks.Play();
        // Particles are born at a rate, so time has to pass before there is one to see.
        studio.Draw();
        studio.Draw();
        var at = studio.Draw();
        Assert.True(at(0, 0.5f).R > 0.5f, "The line is not there.");
        Assert.True(at(0, -0.5f).R > 0.5f, "The particles are not there.");
        Studio.AssertColor(Color.Black, at(0.8f, -0.8f));
    }

    /// <summary>Hardly any material is ever destroyed, and a planet's holds two large paintings.</summary>
    [Fact]
    public void What_the_scene_forgot_is_gone_with_its_pictures()
    {
        using var studio = new Studio();
        // Objects are made in a method of their own that is not inlined, so no variable on this
        // stack keeps them alive when the collector runs.
        var (picture, beam) = Show(studio);
        // As a picture: a still window keeps what it watches.
        studio.Draw(isPicture: true);
        GC.Collect();
        Assert.Equal((false, false), (picture.IsAlive, beam.IsAlive));

        [MethodImpl(MethodImplOptions.NoInlining)]
        static (WeakReference Picture, WeakReference Beam) Show(Studio studio)
        {
            var picture = Texture.OfColor(Red);
            var square = Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Color.White, picture));
            var line = new SceneObject("line").AddComponent<LineRenderer>();
            var beam = line.SharedMaterial = Studio.Unlit(Color.White, shader: "beam");
            line.SetPoints([new(-1, 0, 4), new(1, 0, 4)]);
            // Draws once, so that the device has met the picture and the material before their
            // objects are destroyed; otherwise its caches would hold nothing to let go.
            studio.Draw();
            EngineObject.DestroyNow(square.SceneObject);
            EngineObject.DestroyNow(line.SceneObject);
            return (new WeakReference(picture), new WeakReference(beam));
        }
    }

    [Fact]
    public void The_user_interface_lies_over_the_scene_and_inside_its_masks()
    {
        using var studio = new Studio();
        Studio.AddSquare(new(0, 0, 5), 1, Studio.Unlit(Red));
        var canvas = new SceneObject("canvas", ui: true).AddComponent<Canvas>();
        (canvas.Mode, canvas.Camera) = (CanvasMode.Camera, studio.Camera);
        // The mask reaches from -32 to 0. The box lies at 16 within it, so its middle is at 0 and
        // it would reach from -32 to 32, but its right half has to be cut off.
        var mask = Place("mask", canvas.Transform, new(32, 64), new(-16, 0)).AddComponent<RectMask>();
        Place("box", mask.Transform, new(64, 32), new(16, 0)).AddComponent<Box>().Color = Green;
        var at = studio.Draw();
        Studio.AssertColor(Green, at(-0.5f, 0));
        Studio.AssertColor(Red, at(0.5f, 0));
        // Inside the mask but above the box, which is half as high: a mask cuts and paints nothing
        // itself.
        Studio.AssertColor(Red, at(-0.5f, 0.8f));
    }

    private static SceneObject Place(string name, Transform parent, Vector2 size, Vector2 at)
    {
        // ui: true gives the object a RectTransform, which the cast below relies on.
        var o = new SceneObject(name, ui: true);
        o.Transform.SetParent(parent, false);
        var area = (RectTransform)o.Transform;
        (area.SizeDelta, area.AnchoredPosition) = (size, at);
        return o;
    }
}
