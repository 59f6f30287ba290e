using System;
using System.Linq;
using Vantro.Client.Sections;
using Xunit;

namespace Vantro.Client.Tests.App;

public class SectionIdTests
{
    /// <summary>Sections whose values were made of names that they no longer have, or chosen. This list doesn't grow.</summary>
    private static readonly SectionID[] s_old =
    [
        SectionID.AppInit, SectionID.Drevaner_Management, SectionID.Drevaner_SkillTrees, SectionID.Drevaner_Showcase, SectionID.Shop_Sarnith, SectionID.ZDummyTerminator
    ];

    [Fact]
    public void EachSectionHasTheHashOfItsNameForItself()
    {
        Assert.Equal(Enum.GetNames<SectionID>().Length, Enum.GetValues<SectionID>().Distinct().Count());
        Assert.All(Enum.GetNames<SectionID>().Where(static name => !s_old.Contains(Enum.Parse<SectionID>(name))),
            static name => Assert.True((int)Enum.Parse<SectionID>(name) == name.GetLegacyHashCode(), $"{name} = {name.GetLegacyHashCode()} in SectionID, please."));
    }
}
