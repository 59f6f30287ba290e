namespace Vantro.Networking.Core;

/// <summary>Signs requests.</summary>
public interface IEncoder
{
    string Encode(string key, string source);
}
