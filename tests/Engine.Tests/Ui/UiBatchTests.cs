/*
 * Checks how UiBatch gathers quads into runs of one texture: it may move a quad forward to an
 * earlier run, but not past something it overlaps. Draw fills the list, and Runs batches it and
 * names each run with its quads.
 */
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Engine.Tests.Ui;

[Collection("engine")]
public class UiBatchTests
{
    private readonly DrawList _list = new();
    private readonly Texture _faces = new(1, 1) { Name = "faces" };
    private readonly Texture _other = new(1, 1) { Name = "other" };

    public UiBatchTests() => _list.BeginPass(null);

    [Fact]
    public void RowsOfAListCostAsManyCallsAsOneRow()
    {
        for (int row = 0; row < 5; row++)
        {
            Draw(null, row * 50, 40);
            Draw(_faces, row * 50 + 5, 20);
        }

        // Rows don't touch each other, so ten quads need two runs, with each face still after its
        // own background.
        Assert.Equal([(null, 5), ("faces", 5)], Runs());
    }

    [Fact]
    public void WhatCoversSomethingStaysOverIt()
    {
        Draw(_faces, 0, 20);
        Draw(_other, 10, 20);
        Draw(_faces, 25, 20);
        Draw(_other, 40, 20);
        Draw(_faces, 100, 20);

        // The first four overlap in a chain (0-20, 10-30, 25-45, 40-60) and must keep their order.
        // The last, at 100, touches nothing and joins the first run.
        Assert.Equal([("faces", 2), ("other", 1), ("faces", 1), ("other", 1)], Runs());
    }

    private void Draw(Texture? texture, float bottom, float height)
    {
        // All quads share the same width, so their heights alone decide what overlaps.
        var quad = _list.AddQuads(4, texture, null, null);
        (quad[0].Position, quad[1].Position) = (new Vector3(0, bottom, 0), new Vector3(0, bottom + height, 0));
        (quad[2].Position, quad[3].Position) = (new Vector3(10, bottom + height, 0), new Vector3(10, bottom, 0));
    }

    private (string? Texture, int Quads)[] Runs()
    {
        // A quad has four corners, hence the division by 4.
        var batch = new UiBatch(null);
        batch.Update(_list);
        return [.. batch.Runs.ToArray().Select(static run => (run.Texture?.Name, run.Count / 4))];
    }
}
