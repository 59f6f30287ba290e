namespace Vantro.Client.SceneManagement;

/// <summary>One thing that a section is opened with; features derive their own.</summary>
public class SceneData
{
    public object? Sender;
}
