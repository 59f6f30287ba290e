/*
 * Checks how memory samples are averaged within a run and across runs. Samples go into a group
 * under a key, groups are saved as files, and CombineFiles makes one group of a folder of them.
 * GetBaseline then gives the average and the count for a key.
 */
using System.IO;
using Vantro.Client.Sections;
using Vantro.Client.Tests.Core;
using Vantro.Client.Tools;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public class SampleGroupTests : EngineTest
{
    static readonly MemoryProfileSampleKey Home = new() { SectionID = SectionID.Starbase_Exterior, ModuleCount = 6 };

    [Fact]
    public void RunsArePutTogetherByWhatTheyHaveInCommon()
    {
        var folder = Path.Combine(AppInfo.DataFolder, "runs");
        var first = new MemoryProfileSampleGroup();
        first.AddSample(Home, new MemoryProfileSampleValue { UsedNative = 100, SampleCount = 2 });
        first.AddSample(Home with { EnterPhase = SectionManager.SectionEnterPhases._04_SectionActivated }, new MemoryProfileSampleValue { UsedNative = 130 });
        first.AddSample(Home with { InteriorLoaded = true }, new MemoryProfileSampleValue { UsedNative = 500 });
        // The average is weighted: (2 × 100 + 130) / 3 = 110, where a value without a count weighs
        // 1. The phase of entering makes no difference to the baseline, but a loaded interior
        // does, so the 500 stays out.
        Assert.Equal((3, 110), (first.GetBaseline(Home).SampleCount, first.GetBaseline(Home).UsedNative));
        first.Save(Path.Combine(folder, "first.json"));

        var second = new MemoryProfileSampleGroup();
        second.AddSample(Home, new MemoryProfileSampleValue { UsedNative = 130 });
        second.Save(Path.Combine(folder, "second.json"));
        // A file that holds no samples must not disturb the combining.
        File.WriteAllText(Path.Combine(folder, "notes.txt"), "no samples");

        // Each run weighs the same.
        var all = MemoryProfileSampleGroup.CombineFiles<MemoryProfileSampleGroup>(folder);
        Assert.Equal(2, all.Samples.Count);
        // (110 + 130) / 2 = 120 over 2 runs; weighted by samples it would be (330 + 130) / 4 =
        // 115. The second key counted above is the loaded interior.
        Assert.Equal((2, 120), (all.GetBaseline(Home).SampleCount, all.GetBaseline(Home).UsedNative));
    }
}
