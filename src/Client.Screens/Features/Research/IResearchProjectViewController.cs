namespace Vantro.Orvex.Research;

/// <summary>A screen with research projects on it.</summary>
public interface IResearchProjectViewController : IDataContextProvider
{
    void ResolveReferences(ResearchProject project);
    void OpenProjectPopup(ResearchProject project);
}
