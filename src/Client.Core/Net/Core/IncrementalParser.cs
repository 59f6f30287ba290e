namespace Vantro.Networking.Core
{
    /// <summary>Takes the keys of the envelope out of a reply while others walk through it.</summary>
    public interface IncrementalParser
    {
        /// <summary>Reads the run of own keys that stands here, and leaves the view on the next key.</summary>
        void IncrementalParse(IParsable input);

        /// <summary>A new model, which the following calls of the same walk fill.</summary>
        GSModel GetIncrementalParseModel();
    }
}
