using Vantro.Orvex.Bookmarks;
using Xunit;

namespace Vantro.Client.Tests.Map;

public class PlaceLinkTests
{
    /// <summary>Name, system, x, y, point and territory, as they stand in the text.</summary>
    [Theory]
    [InlineData("[s:12]", "/12////")]
    [InlineData("Meet me at [Home base S:12 X:-3.5 Y:40 P:77], now. [s:1]", "Home base/12/-3.5/40/77/")]
    [InlineData("[[AMB] Bob S:1 X:2 Y:3]", "[AMB] Bob/1/2/3//")]
    [InlineData("[lol] [Sun s:5]", "Sun/5////")]
    [InlineData("[s:1 x:2 y:3 p:]", "/1/2/3//")]
    [InlineData("[T:-5]", "/////-5")]
    [InlineData("[s:12 x:3]", null)]
    [InlineData("[s:12 34]", null)]
    [InlineData("[a [s:1]", null)]
    [InlineData("s:1]", null)]
    public void ALinkIsFoundInWhatWasWritten(string text, string? parts)
    {
        var link = default(BookmarkLinkInfo);
        Assert.Equal(parts != null, BookmarkUtils.GetBookmarkInfoFromString(text, ref link));
        if (parts != null)
            Assert.Equal(parts, $"{link.Name}/{link.SystemId}/{link.XCoord}/{link.YCoord}/{link.PoiId}/{link.TerritoryId}");
    }
}
