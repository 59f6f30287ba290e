/*
 * Checks that UiChanges notices a picture that is swapped while all corners stay where they were.
 * Find draws one frame from new lists, but hands it to the one _changes object, which remembers
 * the frame before; the order of the calls therefore matters.
 */
using System;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Engine.Tests.Ui;

[Collection("engine")]
public class UiChangesTests
{
    private readonly Texture _loading = new(1, 1), _face = new(1, 1);
    private readonly UiChanges _changes = new();

    /// <summary>Neither the corners nor the pictures that are shown differ from before: only who shows which.</summary>
    [Fact]
    public void APictureThatTakesThePlaceOfAnotherOneIsDrawn()
    {
        // Nothing came before the first frame, so all of it is new; the second is the same and
        // changes nothing.
        Assert.True(Find(_loading, _loading, _face)(new(25, 5)));
        Assert.False(Find(_loading, _loading, _face)(new(15, 5)));

        // The runs go from two and one quads to one and two, and only the middle picture differs.
        var changed = Find(_loading, _face, _face);
        Assert.Equal((false, true, false), (changed(new(5, 5)), changed(new(15, 5)), changed(new(25, 5))));
    }

    /// <summary>Shows pictures side by side, and answers whether a place looks different from before.</summary>
    private Func<Vector2, bool> Find(params Texture[] pictures)
    {
        var list = new DrawList();
        list.BeginPass(null);
        for (int i = 0; i < pictures.Length; i++)
        {
            // Picture i covers i * 10 + 2 to i * 10 + 8, so 5, 15 and 25 are the middles, with
            // gaps between them.
            var quad = list.AddQuads(4, pictures[i], null, null);
            (quad[0].Position, quad[1].Position) = (new Vector3(i * 10 + 2, 2, 0), new Vector3(i * 10 + 2, 8, 0));
            (quad[2].Position, quad[3].Position) = (new Vector3(i * 10 + 8, 8, 0), new Vector3(i * 10 + 8, 2, 0));
        }

        var batch = new UiBatch(null);
        batch.Update(list);
        var areas = new ChangedAreas();
        _changes.Find(batch.Vertices, batch.Runs, true, areas);
        var all = areas.All.ToArray();
        return place => all.Any(area => area.Contains(place));
    }
}
