namespace Halvane;

/// <summary>Introduces this device to the collector, which names it.</summary>
public interface IRegisterService
{
    void Start();
}
