/*
 * Checks the text keys of IdRefs, which follow the numeric ids until one is set by hand, through
 * merges, copies and comparison.
 */
using Google.Protobuf;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Protocol;

/// <summary>What a message adds by hand takes part in its generated copies and merges.</summary>
public sealed class IdRefsTests
{
    [Fact]
    public void ReplyRefreshesTextsButNotKeysSetByHand()
    {
        var refs = new IdRefs { LocaStringId = "event_title" };
        // Reads the text before the merge, so a value remembered here would show up as a stale "0"
        // below.
        Assert.Equal("0", refs.ArtStringId);

        refs.MergeFrom(new IdRefs { LocaId = 5, ArtId = 7 }.ToByteArray());

        Assert.Equal("event_title", refs.LocaStringId);
        Assert.Equal("7", refs.ArtStringId);
    }

    [Fact]
    public void CopiesAndMergesCarryKeysThatEqualityIgnores()
    {
        var refs = new IdRefs { LocaId = 5, LocaStringId = "event_title" };
        var merged = new IdRefs();
        merged.MergeFrom(refs);

        Assert.Equal("event_title", refs.Clone().LocaStringId);
        Assert.Equal("event_title", merged.LocaStringId);
        // The left side has no text key, yet both are equal: LocaId alone decides here.
        Assert.Equal(new IdRefs { LocaId = 5 }, refs);
        Assert.Equal(("-1", "0"), (IdRefs.Invalid.LocaStringId, IdRefs.Empty.ArtStringId));
    }
}
