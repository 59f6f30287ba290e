/*
 * Checks how colour and sprite databases answer for an identifier once they are loaded from
 * bundles. The constructor fills a ContentShelf, whose folder the local server serves; each test
 * then calls Enter, loads a database as an asset and calls its own Load, after which the static
 * GetPlatformAsset finds its entries.
 */
using Vantro.Client.Localization;
using Vantro.Engine;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class AssetDatabaseTests : AssetBench
{
    public AssetDatabaseTests()
        : this(new ContentShelf())
    {
    }

    /// <summary>
    /// The shelf has to exist before the base constructor runs, which needs its folder; that is why
    /// the public constructor only passes a new one on.
    /// </summary>
    private AssetDatabaseTests(ContentShelf shelf)
        : base(shelf.Folder)
    {
        // Enter waits for the asset lookup, so this bundle is needed even with an empty index.
        shelf.Put("configs/assetlookup", [], ("settings/lookups/ships", "<ShipThumbnailsIndex />"));
        shelf.Put("databases", [],
            ("databases/first", """
                <ColourDatabase><assetTable>
                  <Entry identifier="Factions/rep" originalSprite="#FFFFFF" />
                  <Entry originalSprite="#000000" />
                  <Entry identifier="Factions/rep_1" originalSprite="#FF0000" />
                </assetTable></ColourDatabase>
                """),
            ("databases/second", """<ColourDatabase><assetTable><Entry identifier="Factions/rep_1" originalSprite="#0000FF" /></assetTable></ColourDatabase>"""),
            ("databases/icons", """<SpriteDatabase><assetTable><Entry identifier="Common/Ship" originalSprite="icon:ship" /></assetTable></SpriteDatabase>"""));
    }

    [Fact]
    public void TheDatabaseThatCameLastAnswersForAnIdentifier()
    {
        Enter();
        var calls = 0;
        // The listener is registered before any database has the identifier. It is called once,
        // although both databases bring it.
        ColourDatabase.AddOnLoadedActionListener(NameHash.Of("Factions/rep_1"), () => calls++);
        var first = (ColourDatabase)Load(Reference("databases/first"));
        var second = (ColourDatabase)Load(Reference("databases/second"));
        first.Load();
        Assert.Equal(1, ColourDatabase.GetPlatformAsset("Factions/rep_1").R);
        second.Load();
        Assert.Equal(1, ColourDatabase.GetPlatformAsset("Factions/rep_1").B);
        Assert.Equal(1, calls);
        Assert.False(ColourDatabase.GetPlatformAsset("Factions/rep_9", out _));
        // The second entry of the first database has no identifier; counted from zero that is
        // index 1, and it is the one thing logged.
        Assert.Contains("at index 1 in first", Assert.Single(ClientLog));

        // The entry without a number stands for the missing ones.
        Assert.Equal("Factions/rep_1", first.GetEntryForFormattedIdentifier("Factions/rep_{0}", "1")!.Identifier);
        Assert.Null(first.GetEntryForFormattedIdentifier("Factions/rep_{0}", "9"));
    }

    [Fact]
    public void APictureThatIsGoneIsNotShown()
    {
        Enter();
        var holder = new SceneObject("holder");
        ((SpriteDatabase)Load(Reference("databases/icons"), holder)).Load();
        var sprite = SpriteDatabase.GetPlatformAsset("Common/Ship")!;
        Assert.Equal("ship", sprite.Icon);

        // The database still has its entry for the destroyed sprite, but has to answer false and
        // log it.
        EngineObject.DestroyNow(sprite);
        Assert.False(SpriteDatabase.GetPlatformAsset("Common/Ship", out _));
        Assert.Contains("Dead Asset", Assert.Single(ClientLog));
    }
}
