/*
 * Checks two small reference types that derive some of their values from others. A NodeAddress
 * works out its node, parent and depth from three ids and must survive the trip through its JSON
 * form. An IdRefs gives its numeric ids as text unless a text was set by hand.
 */
using System;
using Google.Protobuf;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class ReferenceTests
{
    /// <summary>
    /// The deepest id present is the node and the one above it is the parent: (0, 5, 7) gives node
    /// 7 under 5. Minus one means absent. Planet 0 also counts as none, while galaxy 0 is a real
    /// galaxy.
    /// </summary>
    [Theory]
    [InlineData(0, 5, -1, 5, 0, NodeDepth.SolarSystem)]
    [InlineData(0, 5, 0, 5, 0, NodeDepth.SolarSystem)]
    [InlineData(0, 5, 7, 7, 5, NodeDepth.PlanetSystem)]
    [InlineData(0, -1, -1, 0, -1, NodeDepth.Galaxy)]
    [InlineData(-1, -1, -1, -1, -1, (NodeDepth)0)]
    public void An_address_knows_its_node(long galaxy, long system, long planet, long node, long parent, NodeDepth depth)
    {
        var address = new NodeAddress(galaxy, system, planet);
        Assert.Equal((node, parent, depth), (address.NodeID, address.ParentID, address.NodeDepth));
        Assert.True(address == new NodeAddress(new NodeAddressJSON(address)));
        Assert.Equal(depth != 0 && system != -1, address.InSameSystem(address));
    }

    [Fact]
    public void An_address_has_no_planet_without_a_system() => Assert.Throws<ArgumentException>(() => new NodeAddress(0, -1, 0));

    [Fact]
    public void A_text_key_set_by_hand_outlives_a_merge()
    {
        var refs = new IdRefs { LocaStringId = "event_name" };
        // The merged bytes carry LocaId 5, yet the text stays event_name; the art text, never set,
        // follows its id to 6.
        refs.MergeFrom(new IdRefs { LocaId = 5, ArtId = 6 }.ToByteArray());
        Assert.Equal(("event_name", "6"), (refs.LocaStringId, refs.ArtStringId));
        Assert.Equal("event_name", refs.Clone().LocaStringId);
        Assert.Equal(("-1", "0"), (IdRefs.Invalid.LocaStringId, IdRefs.Empty.ArtStringId));
    }
}
