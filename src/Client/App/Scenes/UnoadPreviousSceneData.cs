using System.Collections.Generic;

namespace Vantro.Client.SceneManagement;

/// <summary>Which of the scenes that were added go before a new one comes.</summary>
public class UnoadPreviousSceneData
{
    public bool UnloadAll;
    public List<string> ScenesToKeep = new();
}
