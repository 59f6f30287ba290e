/*
 * Checks which labels may be shown when they compete for room on the screen. A round goes from
 * Begin with the screen's size, through an Add for each label, to Solve, after which IsShown
 * answers for the number that Add gave.
 */
using System.Numerics;
using Xunit;

namespace Vantro.Engine.Tests.Space;

public sealed class DeclutterTests
{
    private readonly Declutter declutter = new();

    [Fact]
    public void Important_labels_win_and_equals_stay_as_they_are()
    {
        declutter.Begin(new Vector2(1280, 720));
        // Labels are 100 wide and at one height. 100 to 200 meets 150 to 250, and the more
        // important one wins. 500 to 600 meets 560 to 660 as an equal, so the one already shown
        // stays. The one at 800 has no rival and is shown despite its -5, while 1400 is off the
        // screen.
        var lesser = Add(100, importance: 1);
        var greater = Add(150, importance: 2);
        var newcomer = Add(500, importance: 1);
        var shown = Add(560, importance: 1, isShown: true);
        var beside = Add(800, importance: -5);
        var outside = Add(1400, importance: 9);
        declutter.Solve();
        Assert.Equal([false, true, false, true, true, false], [Is(lesser), Is(greater), Is(newcomer), Is(shown), Is(beside), Is(outside)]);

        // What was there before is forgotten.
        declutter.Begin(new Vector2(1280, 720));
        lesser = Add(100, importance: 1);
        declutter.Solve();
        Assert.True(Is(lesser));
    }

    [Fact]
    public void No_two_shown_labels_touch_however_many_there_are()
    {
        var dice = new Dice(5);
        declutter.Begin(new Vector2(1280, 720));
        var areas = new Rect[3000];
        for (var i = 0; i < areas.Length; i++)
        {
            areas[i] = new Rect(dice.Range(-100f, 1300f), dice.Range(-50f, 730f), dice.Range(20f, 220f), dice.Range(10f, 60f));
            // The returned number is dropped: labels are numbered from 0 in the order they are
            // added, so the index into areas serves as well.
            declutter.Add(areas[i], dice.Range(0, 9), isShown: false);
        }

        declutter.Solve();
        for (var i = 0; i < areas.Length; i++)
        {
            for (var k = 0; k < i; k++)
            {
                Assert.False(declutter.IsShown(i) && declutter.IsShown(k) && areas[i].Overlaps(areas[k]), $"{areas[i]} covers {areas[k]}.");
            }
        }
    }

    private int Add(float x, int importance, bool isShown = false) => declutter.Add(new Rect(x, 300, 100, 20), importance, isShown);

    private bool Is(int label) => declutter.IsShown(label);
}
