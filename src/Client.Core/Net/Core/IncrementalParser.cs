namespace Vantro.Networking.Core;

/// <summary>Reads the members of an envelope, such as errors and the time, while another parser walks through the same reply.</summary>
public interface IncrementalParser
{
    /// <summary>Reads the run of own keys that stands here, and leaves the view on the next key.</summary>
    void IncrementalParse(IParsable input);

    /// <summary>A new model, which the following calls of the same walk fill.</summary>
    GSModel GetIncrementalParseModel();
}
