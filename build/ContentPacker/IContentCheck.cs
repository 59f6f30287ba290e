using System;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>One rule for the content. A class with this interface is found and run by its type, beside the others; it reports each fault and goes on.</summary>
public interface IContentCheck
{
    /// <summary>Whether it looks at files and texts alone, so that it needn't wait until all content is made.</summary>
    bool ReadsFilesOnly => false;

    void Check(CheckedContent content, Action<ContentFault> report);
}
