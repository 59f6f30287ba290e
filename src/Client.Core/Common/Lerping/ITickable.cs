namespace Vantro.Client.Lerping;

public interface ITickable
{
    /// <summary>Advances by so many seconds. True when something changed.</summary>
    bool Tick(float deltaTime);
}
