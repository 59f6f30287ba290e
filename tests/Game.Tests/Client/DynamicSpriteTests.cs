using System;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Threading;
using Vantro.Client.AssetBundles;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class DynamicSpriteTests : AssetBench
{
    private int _read;

    [Fact]
    public void PicturesComeWhenTheyAreShownAndMakeWayForOthers()
    {
        Enter();
        AssetLibrary.PictureReader = _ => PictureOf(new Color(0, 0, Interlocked.Increment(ref _read) / 3f));
        string[] pictures = ["pictures/ships/bulwark", "pictures/ships/gleaner", "pictures/ships/talon"];
        MakeDatabase(pictures, capacity: 2).Load();

        var (first, second, third) = (Show(pictures[0]), Show(pictures[1]), Show(pictures[2]));
        Assert.Null(first.Target!.ShownSprite);
        StepUntil(() => first.Target!.ShownSprite != null && second.Target!.ShownSprite != null, "the pictures");
        Assert.Null(third.Target!.ShownSprite);
        Assert.Contains("capacity", Assert.Single(ClientLog));

        EngineObject.DestroyNow(first.SceneObject);
        third.ForceLocalize();
        StepUntil(() => third.Target!.ShownSprite != null, "the third picture");

        // All lie in one texture, each where nobody else writes.
        var (left, right) = (second.Target!.ShownSprite!, third.Target!.ShownSprite!);
        Assert.Same(left.Texture, right.Texture);
        Assert.Equal(1, ColourOf(right).B, 0.01f);
        Assert.InRange(ColourOf(left).B, 0.3f, 0.7f);
        Assert.Equal(new Vector2(4), left.Rect.Size);
    }

    [Fact]
    public void EachOfSeveralRowsHasItsOwnPlace()
    {
        Enter();
        AssetLibrary.PictureReader = _ => PictureOf(new Color(0, 0, Interlocked.Increment(ref _read) / 5f));
        string[] pictures = ["pictures/ships/bulwark", "pictures/ships/gleaner", "pictures/ships/talon", "pictures/ships/meridian", "pictures/ships/wayfarer"];
        MakeDatabase(pictures, capacity: 5).Load();

        var shown = pictures.Select(picture => Show(picture)).ToList();
        StepUntil(() => shown.TrueForAll(static one => one.Target!.ShownSprite != null), "the pictures");

        Assert.Equal([1, 2, 3, 4, 5], shown.Select(static one => (int)MathF.Round(ColourOf(one.Target!.ShownSprite!).B * 5)).Order());
    }

    [Fact]
    public void WhoEndsBeforeItWasEverSeenLeavesItsRoom()
    {
        Enter();
        AssetLibrary.PictureReader = _ => PictureOf(Color.White);
        string[] pictures = ["pictures/ships/bulwark", "pictures/ships/gleaner"];
        MakeDatabase(pictures, capacity: 1).Load();

        var row = new SceneObject("row", ui: true);
        row.SetActive(false);
        var unseen = Show(pictures[0], row.Transform);
        StepUntil(() => unseen.Target!.ShownSprite != null || SpriteDatabase.GetPlatformAsset(pictures[0]) != null, "the first picture");
        EngineObject.DestroyNow(row);

        var seen = Show(pictures[1]);
        StepUntil(() => seen.Target!.ShownSprite != null, "the second picture");
    }

    private static Texture PictureOf(Color colour)
    {
        var picture = new Texture(4, 4);
        for (var i = 0; i < 16; i++)
        {
            picture.SetPixel(i % 4, i / 4, colour);
        }

        picture.Apply();
        return picture;
    }

    private static Color ColourOf(Sprite sprite) => sprite.Texture!.GetPixel((int)sprite.Rect.Min.X + 3, (int)sprite.Rect.Min.Y + 3);

    public override void Dispose()
    {
        AssetLibrary.PictureReader = null;
        base.Dispose();
    }

    private static ImageSelector Show(string identifier, Transform? parent = null)
    {
        var image = new SceneObject("image", ui: true);
        image.Transform.SetParent(parent);
        var selector = image.AddComponent<Image>().SceneObject.AddComponent<ImageSelector>();
        selector.Identifier = identifier;
        return selector;
    }

    private static DynamicSpriteDatabase MakeDatabase(string[] pictures, int capacity)
    {
        var database = SettingsAsset.Create<DynamicSpriteDatabase>();
        Set(database, "m_assetTable", pictures.Select(picture =>
        {
            var entry = new SpriteDatabase.Entry();
            Set(entry, "m_identifier", picture);
            return entry;
        }).ToArray());
        Set(database, "_resources", pictures.Select(Reference).ToArray<AssetBundleResource>());
        Set(database, "_capacity", capacity);
        return database;
    }

    private static void Set(object owner, string field, object value)
    {
        var type = owner.GetType();
        while (type!.GetField(field, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly) == null)
        {
            type = type.BaseType;
        }

        type.GetField(field, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)!.SetValue(owner, value);
    }
}
