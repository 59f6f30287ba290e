/*
 * Parses lists of specs that differ only in their key, element type and model. The base class
 * reads the list and puts it into a new TModel; each sealed class supplies the type arguments and
 * the key of its part of the reply. A further list needs such a class and a reader for
 * List<TSpec>.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Parsers;

public abstract class SpecListParser<TModel, TSpec> : BaseModelParser where TModel : GenericSpecs<TSpec>, new()
{
    protected SpecListParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    /// <summary>
    /// Specs is null when the JSON value is null, so it is not the same as an empty list.
    /// </summary>
    public override GSModel Parse(IParsable input) => new TModel { Specs = input.ToObject<List<TSpec>>() };
}

/// <summary>
/// The triggering model makes the action of this list STORE_AND_NOTIFY.
/// </summary>
public sealed class JobSpeedupResourceParser : SpecListParser<TriggeringGenericSpecs<JobSpeedupResourceSpec>, JobSpeedupResourceSpec>
{
    public JobSpeedupResourceParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "job_speedup_resource_specs";
}

public sealed class OfficerCoreStatsParser : SpecListParser<GenericSpecs<OfficerCoreStatSpec>, OfficerCoreStatSpec>
{
    public OfficerCoreStatsParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "officer_core_stats";
}

public sealed class OfficerIntelRequirementsParser : SpecListParser<GenericSpecs<OfficerIntelRequirementSpec>, OfficerIntelRequirementSpec>
{
    public OfficerIntelRequirementsParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "officer_intel_requirements";
}

/// <summary>
/// Shares its element type with the officer list above, but fills a model type of its own, which
/// keeps the two results apart.
/// </summary>
public sealed class CommanderIntelRequirementsParser : SpecListParser<CommanderIntelRequirements, OfficerIntelRequirementSpec>
{
    public CommanderIntelRequirementsParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "commander_intel_requirements";
}
