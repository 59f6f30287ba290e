using System;
using System.Collections.Generic;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>The game keeps ids as hashes, so no two may share one; and what a field names for later must exist.</summary>
internal sealed class AssetIdCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var byHash = new Dictionary<int, ContentFile>();
        foreach (var file in content.Tree.Files)
        {
            if (!byHash.TryAdd(NameHash.Of(file.Id), file))
                report(new ContentFault(file.Path, 1, 1, ContentError.DuplicateName, $"The ids '{file.Id}' and '{byHash[NameHash.Of(file.Id)].Id}' have the same hash. Rename one."));
        }

        foreach (var (value, _, id) in content.Naming<AssetIdAttribute>())
        {
            if (!content.Tree.Contains(id))
                report(ContentFault.At(value.File.Path, value.Place, ContentError.MissingReference, $"There is no asset '{id}'."));
        }
    }
}
