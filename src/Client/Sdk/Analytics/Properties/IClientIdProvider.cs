namespace Halvane;

public interface IClientIdProvider
{
    /// <summary>Names this installation.</summary>
    string ClientId { get; }
}
