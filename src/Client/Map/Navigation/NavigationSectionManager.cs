using Vantro.Client.Core;
using Vantro.Client.Sections;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationSectionManager
{
    public static NavigationSectionManager Instance { get; } = new();

    public void ChangeNavigationSection(SectionID section, long systemId)
    {
    }
}
