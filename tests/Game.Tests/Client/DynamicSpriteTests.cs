using System.Linq;
using System.Reflection;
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
    [Fact]
    public void PicturesComeWhenTheyAreShownAndMakeWayForOthers()
    {
        Enter();
        AssetLibrary.PictureReader = _ => new Texture(4, 4);
        string[] pictures = ["pictures/ships/bulwark", "pictures/ships/gleaner", "pictures/ships/talon"];
        MakeDatabase(pictures, capacity: 2).Load();

        var (first, second, third) = (Show(pictures[0]), Show(pictures[1]), Show(pictures[2]));
        Assert.Null(first.Target.ShownSprite);
        StepUntil(() => first.Target.ShownSprite != null && second.Target.ShownSprite != null, "the pictures");
        Assert.Null(third.Target.ShownSprite);
        Assert.Contains("capacity", Assert.Single(ClientLog));

        EngineObject.DestroyNow(first.SceneObject);
        third.ForceLocalize();
        StepUntil(() => third.Target.ShownSprite != null, "the third picture");
        Assert.NotNull(second.Target.ShownSprite);
    }

    public override void Dispose()
    {
        AssetLibrary.PictureReader = null;
        base.Dispose();
    }

    private static ImageSelector Show(string identifier)
    {
        var selector = new SceneObject("image", ui: true).AddComponent<Image>().SceneObject.AddComponent<ImageSelector>();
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
