/*
 * Follows each look in looks.xml from its asset to a model and from there to the building blocks
 * in the model's file, whose public fields are the values that a look may set. Attributes that fit
 * no such field are reported.
 */
using System;
using System.IO;
using System.Linq;
using System.Reflection;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>A look gives its model values by name. The game passes over one that the model doesn't have, and all places with that look are alike.</summary>
internal sealed class LookCheck : IContentCheck
{
    private const string Block = "BuildingBlock", Definition = "BuildingBlockDefinition", Key = "_longKey", Model = "_resource";

    /// <summary>Chooses one of the pictures of deep space, which have no model.</summary>
    private const string Picture = "variationIndex";

    private static readonly string[] s_ownWords = ["name", "asset"];

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string file = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server", "looks.xml"));
        if (!File.Exists(file))
            return;
        var blocks = content.Components.Where(static made => IsBlock(made.Component.GetType())).ToLookup(static made => made.File.Id, static made => made.Component.GetType());
        // One definition is spread over several values, one for each field, so they are grouped by
        // owner to pair its key with its model.
        var models = content.Values.Where(static value => value.Owner.GetType().Name == Definition).GroupBy(static value => value.Owner)
            .ToLookup(static entry => entry.FirstOrDefault(static value => value.Field.Name == Key).Text, static entry => entry.FirstOrDefault(static value => value.Field.Name == Model).Text);
        foreach (var look in ContentException.LoadXml(file, report).Root!.Elements())
        {
            // An unknown asset gives an empty model, and of several definitions with the same key
            // the first counts.
            string asset = (string?)look.Attribute("asset") ?? "", model = models[asset].FirstOrDefault() ?? "";
            foreach (var value in look.Attributes().Where(static value => !s_ownWords.Contains(value.Name.LocalName)))
            {
                string name = value.Name.LocalName;
                // One block with a public field of exactly this name is enough, inherited fields
                // included. Where the model has no blocks, only variationIndex passes.
                if (blocks.Contains(model) ? !blocks[model].Any(block => block.GetField(name, BindingFlags.Instance | BindingFlags.Public) != null) : name != Picture)
                    report(ContentFault.At(file, value, ContentError.UnknownField, $"'{model}', the model {asset}, has no value '{name}'."));
            }
        }
    }

    /// <summary>
    /// Climbs the base types, so classes derived from the block at any depth count.
    /// </summary>
    private static bool IsBlock(Type? type) => type != null && (type.Name == Block || IsBlock(type.BaseType));
}
