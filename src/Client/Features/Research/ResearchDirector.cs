using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Research;

[NotBuilt]
public class ResearchDirector
{
    /// <summary>Opens the tree of the project, with the project in view.</summary>
    public static void RequestSectionChangeToProject(ResearchProject project)
    {
    }
}
