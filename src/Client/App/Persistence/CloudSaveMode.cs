namespace Vantro.Client.Core;

public enum CloudSaveMode
{
    Cloud, SimulateUsingLocalStorage
}
