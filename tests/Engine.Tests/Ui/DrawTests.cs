/*
 * Checks what the interface draws, by building a small scene, stepping it and reading vertices,
 * commands and passes from DrawList.Current. That list is static, and the tests step the scene
 * before they read it. An image quad gives four vertices, at positions in pixels with y down.
 * xUnit makes a new instance, and so a new scene, for each case and disposes it afterwards. Tests
 * in the "engine" collection don't run at the same time, which the static state needs.
 */
using System;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Engine.Tests.Ui;

[Collection("engine")]
public sealed class DrawTests : IDisposable
{
    private readonly UiScene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Draws_in_order_what_can_be_seen_and_joins_what_is_alike()
    {
        var (red, blue) = (new Texture(4, 4), new Texture(4, 4));
        Image Add(string name, float x, Texture texture, SceneObject? parent = null)
        {
            var image = scene.Add<Image>(name, x, 0, 50, 50, parent);
            image.Sprite = new Sprite(texture);
            return image;
        }

        var mask = scene.Add<RectMask>("mask", 100, 0, 100, 100);
        Add("a", 0, red);
        Add("b", 60, red);
        var first = Add("c", 120, blue);
        Add("inside", 10, blue, mask.SceneObject);
        Add("cut", 75, blue, mask.SceneObject);
        Add("outside", 120, blue, mask.SceneObject);
        Add("far off the screen", 1600, red);
        scene.Step();
        // Each part is the colour, the count and "!" for a clip. The mask comes first and spans
        // 100 to 200: "inside" lies at 110 to 160 and needs no clip, "cut" at 175 to 225 does,
        // "outside" starts at 220 and vanishes. Then a and b join to red8, and c stays apart as
        // its texture differs.
        Assert.Equal("blue4 blue4! red8 blue4", Commands());

        first.Transform.SiblingIndex = 0;
        scene.Step();
        // As first sibling c is drawn right before "inside"; both are blue without a clip, so they
        // join to 8.
        Assert.Equal("blue8 blue4! red8", Commands());

        var group = first.SceneObject.AddComponent<CanvasGroup>();
        group.Alpha = 0.5f;
        scene.Step();
        // 255 * 0.5 = 127.5 is rounded to 128; c is drawn first, so vertex 0 is its own.
        Assert.Equal(128, DrawList.Current.Vertices[0].Color.A);
        group.Alpha = 0;
        scene.Step();
        Assert.Equal("blue4 blue4! red8", Commands());

        string Commands() => string.Join(' ', DrawList.Current.Commands.ToArray().Select(c =>
            $"{(ReferenceEquals(c.Texture, red) ? "red" : "blue")}{c.Count}{(c.Clip is null ? "" : "!")}"));
    }

    [Fact]
    public void What_turns_its_pivot_round_is_drawn_where_it_lies()
    {
        var area = (RectTransform)scene.Add<Image>("bubble", 300, 300, 100, 40).Transform;
        scene.Step();
        // The pivot stays at (300, 300) and the picture moves about it: half of 100 to the left
        // and all of 40 up, to (250, 260). The step before makes sure that a place already drawn
        // is changed.
        area.Pivot = new Vector2(0.5f, 1);
        scene.Step();
        Assert.Equal(new Vector3(250, 260, 0), DrawList.Current.Vertices.ToArray().Select(static v => v.Position).Aggregate(Vector3.Min));
    }

    [Theory]
    [InlineData(5, 5)]
    [InlineData(7.5f, 8)]
    public void Dots_are_of_one_size_wherever_between_two_pixels_they_begin(float size, float pixels)
    {
        for (var i = 0; i < 8; i++)
        {
            // Each dot starts at another fraction of a pixel. If both edges were rounded on their
            // own, 7.5 from 100.625 would run from 101 to 108 and be 7 wide, not 8.
            scene.Add<Image>("dot", 20 * i + i / 8f, i / 5f, size, size);
        }

        scene.Step();
        var dots = DrawList.Current.Vertices.ToArray().Select(static vertex => vertex.Position).Chunk(4).ToList();
        Assert.Equal(8, dots.Count);
        Assert.All(dots, dot => Assert.Equal(new Vector3(pixels, pixels, 0), dot.Aggregate(Vector3.Max) - dot.Aggregate(Vector3.Min)));
    }

    [Fact]
    public void A_picture_that_is_too_high_for_its_place_loses_its_foot()
    {
        var face = scene.Add<RawImage>("face", 100, 0, 40, 40);
        (face.Texture, face.UvRect, face.Crop) = (new Texture(4, 8), new Rect(0, 0, 1, 0.75f), true);
        scene.Step();
        var shown = DrawList.Current.Vertices.ToArray().Select(static corner => corner.Uv0).ToList();
        // 0.75 of 8 rows is 6, but a square place has room for 4 of them, 0.5 of the texture. The
        // top at 0.75 stays, and the foot moves up from 0 to 0.25.
        Assert.Equal((new Vector4(0, 0.25f, 0, 0), new Vector4(1, 0.75f, 0, 0)), (shown.Aggregate(Vector4.Min), shown.Aggregate(Vector4.Max)));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void In_a_mirrored_screen_pictures_of_things_stay_as_they_are_and_others_turn(bool isThing, float textureAtTheLeft)
    {
        // Arabic mirrors the screen. The setting is static and would reach later tests, hence the
        // finally.
        Fonts.Language = "ar";
        try
        {
            var clock = new Texture(6, 4);
            var (small, large) = (scene.Add<Image>("small", 100, 0, 60, 40), scene.Add<RawImage>("large", 100, 100, 60, 40));
            (small.Sprite, small.PreserveAspect) = (new Sprite(clock), isThing);
            (large.Texture, large.ShowsThing) = (clock, isThing);
            scene.Step();
            var corners = DrawList.Current.Vertices.ToArray();
            // The screen is 1000 wide: what began at 100 now ends at 900 and begins at 840. 60 by
            // 40 has the shape of the 6 by 4 texture, so keeping the aspect doesn't shrink it.
            Assert.Equal((8, 840, 900), (corners.Length, corners.Min(static corner => corner.Position.X), corners.Max(static corner => corner.Position.X)));
            Assert.All(corners, corner => Assert.Equal(corner.Position.X == 840 ? textureAtTheLeft : 1 - textureAtTheLeft, corner.Uv0.X));
        }
        finally
        {
            Fonts.Language = "en";
        }
    }

    /// <summary>They would be blurred. While a text grows, its letters keep one size: each other one is painted first.</summary>
    [Fact]
    public void Enlarged_letters_are_painted_in_their_size()
    {
        var label = scene.Add<Label>("name", 100, 100, 100, 30);
        label.Text = "Brock";
        foreach (var size in new[] { 1.3f, 1.4f, 1.5f })
        {
            label.Transform.LocalScale = new Vector3(size, size, 1);
            scene.Step();
            // While the scale changes with each step, the letters stay painted for scale 1 and the
            // matrix enlarges them.
            Assert.Equal((size, 1f), (Drawn().Placement.M11, Drawn().Scale));
        }

        scene.Step();
        // One step without a change is enough to paint them at 1.5; after that the version must
        // stand still.
        Assert.Equal(1.5f, Drawn().Scale);
        var version = DrawList.Current.Version;
        scene.Step(3);
        Assert.Equal(version, DrawList.Current.Version);

        static DrawnText Drawn() => DrawList.Current.Commands.ToArray().Select(static command => command.Text).First(static text => text != null)!;
    }

    /// <summary>So begins whatever grows as it appears.</summary>
    [Fact]
    public void What_is_scaled_to_nothing_stays_in_its_place()
    {
        scene.Add<Image>("dot", 20, 30, 10, 10).Transform.LocalScale = Vector3.Zero;
        scene.Step();
        Assert.All(DrawList.Current.Vertices.ToArray(), static vertex => Assert.Equal(new Vector3(20, 30, 0), vertex.Position));
    }

    [Fact]
    public void Cameras_draw_their_canvases_before_the_overlays_in_the_order_of_layers()
    {
        var camera = new SceneObject("camera").AddComponent<Camera>();
        Canvas Add(string layer, int order, Camera? by)
        {
            var canvas = UiScene.NewObject(layer, null).AddComponent<Canvas>();
            (canvas.Mode, canvas.Camera) = (by is null ? CanvasMode.Overlay : CanvasMode.Camera, by);
            (canvas.SortingLayer, canvas.SortingOrder) = (layer, order);
            // Red carries the order through to the vertices, where order / 255 is the byte again.
            scene.Add<Image>("image", 0, 0, 10, 10, canvas.SceneObject).Color = new Color(order / 255f, 0, 0);
            return canvas;
        }

        Add("Hud", 1, null);
        Add("Dialog", 2, camera);
        Add("Hud", 4, camera);
        Add("Hud", 3, camera);
        Add("Background", 5, null);
        scene.Step();
        // The camera's canvases come first, Hud 3 and 4 before Dialog 2, then the overlays,
        // Background 5 before Hud 1. The layer counts before the order, which decides within a
        // layer only. Every fourth vertex stands for one image.
        Assert.Equal("3 4 2 5 1", string.Join(' ', DrawList.Current.Vertices.ToArray().Where((_, i) => i % 4 == 0).Select(static v => v.Color.R)));
        Assert.Equal([camera, null], DrawList.Current.Passes.ToArray().Select(static p => p.Camera));
    }

    [Theory]
    [InlineData(ImageKind.Simple, FillMethod.Horizontal, 1, 10000)]
    [InlineData(ImageKind.Sliced, FillMethod.Horizontal, 1, 10000)]
    [InlineData(ImageKind.Tiled, FillMethod.Horizontal, 1, 10000)]
    [InlineData(ImageKind.Filled, FillMethod.Horizontal, 0.3f, 3000)]
    [InlineData(ImageKind.Filled, FillMethod.Vertical, 0.7f, 7000)]
    [InlineData(ImageKind.Filled, FillMethod.Radial90, 0.5f, 5000)]
    [InlineData(ImageKind.Filled, FillMethod.Radial180, 0.25f, 2500)]
    [InlineData(ImageKind.Filled, FillMethod.Radial360, 0.125f, 1250)]
    [InlineData(ImageKind.Filled, FillMethod.Radial360, 0.875f, 8750)]
    public void An_image_covers_its_share_of_the_area(ImageKind kind, FillMethod method, float amount, float area)
    {
        var image = scene.Add<Image>("image", 0, 0, 100, 100);
        image.Sprite = new Sprite(new Texture(30, 30), new Rect(0, 0, 30, 30), default, 100, new Vector4(10));
        (image.Kind, image.FillMethod, image.FillAmount) = (kind, method, amount);
        scene.Step();

        var vertices = DrawList.Current.Vertices;
        var covered = 0f;
        for (var i = 0; i < vertices.Length; i += 4)
        {
            // Two signed triangles for each quad, (0, 1, 2) and (2, 3, 0); one that turned the
            // other way would take its area off the sum.
            covered += Area(vertices[i], vertices[i + 1], vertices[i + 2]) + Area(vertices[i + 2], vertices[i + 3], vertices[i]);
        }

        Assert.Equal(area, covered, 1f);
        // Borders of 10 cut the sprite into 9 quads, 36 vertices, for Sliced.
        Assert.Equal(kind == ImageKind.Sliced ? 36 : vertices.Length, vertices.Length);

        // All triangles turn the same way, or half of a picture would be missing where back faces are left out.
        static float Area(UiVertex a, UiVertex b, UiVertex c) =>
            ((c.Position.X - a.Position.X) * (b.Position.Y - a.Position.Y) - (b.Position.X - a.Position.X) * (c.Position.Y - a.Position.Y)) / 2;
    }

    [Fact]
    public void A_mesh_effect_changes_what_is_drawn()
    {
        var image = scene.Add<Image>("image", 0, 0, 100, 100);
        image.SceneObject.AddComponent<Fade>();
        image.MarkDirty();
        scene.Step();
        Assert.Equal([0, 255, 255, 0], DrawList.Current.Vertices.ToArray().Select(static v => (int)v.Color.A));
    }

    [Fact]
    public void A_steady_screen_allocates_nothing()
    {
        var list = scene.Add<Column>("list", 0, 0, 1000, 800);
        var labels = new Label[20];
        for (var i = 0; i < 100; i++)
        {
            var row = scene.Add<Row>("row", 0, 0, 1000, 8, list.SceneObject);
            scene.Add<Box>("box", 0, 0, 50, 8, row.SceneObject).SceneObject.AddComponent<Button>();
            var label = scene.Add<Label>("label", 0, 0, 50, 8, row.SceneObject);
            (label.Size, label.Text) = (8, "12,345");
            labels[i % 20] = label;
        }

        // Made beforehand, or these strings would be counted.
        var texts = Enumerable.Range(0, 40).Select(static i => $"{i * 731:N0}").ToArray();
        var moving = scene.Add<Image>("moving", 0, 0, 20, 20).UiTransform!;
        // A warm-up through the same positions and texts as the measured run.
        Run(600);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(600);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 0);

        var version = DrawList.Current.Version;
        scene.Step(10);
        Assert.Equal(version, DrawList.Current.Version);

        void Run(int frames)
        {
            for (var frame = 0; frame < frames; frame++)
            {
                moving.AnchoredPosition = new Vector2(frame % 100, 0);
                // Each 60th frame shifts the texts by one, so 600 frames reach index 9 + 19 = 28
                // and the second run meets no new string.
                for (var i = 0; frame % 60 == 0 && i < labels.Length; i++)
                {
                    labels[i].Text = texts[(frame / 60 + i) % texts.Length];
                }

                Loop.Step(0.0166f);
            }
        }
    }

    private sealed class Fade : Behaviour, IMeshEffect
    {
        public void ModifyMesh(UiMesh mesh)
        {
            // By ref, since a colour set on a copy would be lost. The image is 100 high, so 50
            // parts its upper corners from its lower ones.
            foreach (ref var vertex in mesh.Vertices)
            {
                vertex.Color = new Color32(0, 0, 0, vertex.Position.Y > 50 ? (byte)255 : (byte)0);
            }
        }
    }
}
