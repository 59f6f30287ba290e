/*
 * Builds one InAppMessage step by step through chained calls. The single Add methods change the
 * message at hand, while AddInAppMessage and AddTestInAppMessage put a new one in its place, so
 * they belong at the start of a chain. Build hands out the message itself and not a copy, so
 * further Add calls still reach it until a new one is begun.
 */
using System;
using System.Collections.Generic;

namespace Halvane.InAppMessaging.Utils;

/// <summary>Makes messages in code, for developers and tests.</summary>
public class InAppMessageBuilder
{
    /// <summary>
    /// Only AddInAppMessage fills this in. A message made of single Add calls keeps the empty
    /// Bundle it was born with.
    /// </summary>
    const string NoBundle = "[bundle-url]";

    /// <summary>
    /// Not readonly, since AddInAppMessage replaces it. After
    /// AddRules("x").AddTestInAppMessage("a", 1, "home") the rule is gone, because it was set on
    /// the message before.
    /// </summary>
    InAppMessage _message = new();

    public InAppMessageBuilder AddId(string id) => With(() => _message.Id = id);
    public InAppMessageBuilder AddName(string name) => With(() => _message.Name = name);
    /// <summary>
    /// Keeps the caller's list itself, so later changes to that list show in the message.
    /// </summary>
    public InAppMessageBuilder AddPlacements(List<string> placements) => With(() => _message.Placements = placements);
    /// <summary>
    /// Without this call a fresh message has the type DEFAULT, the first value of the enum;
    /// AddTestInAppMessage sets TRIGGERED.
    /// </summary>
    public InAppMessageBuilder AddType(InAppMessageType type) => With(() => _message.Type = type);
    public InAppMessageBuilder AddTemplateId(string templateId) => With(() => _message.TemplateId = templateId);
    public InAppMessageBuilder AddTemplateProperties(Dictionary<string, object> templateProperties) => With(() => _message.TemplateProperties = templateProperties);
    public InAppMessageBuilder AddBundle(string bundle) => With(() => _message.Bundle = bundle);
    public InAppMessageBuilder AddRules(string rules) => With(() => _message.Rules = rules);
    public InAppMessageBuilder AddPriority(int priority) => With(() => _message.Priority = priority);
    public InAppMessageBuilder AddFrequency(Frequency frequency) => With(() => _message.Frequency = frequency);
    /// <summary>
    /// AddInAppMessage takes no version, so a message begun with it has 0 until this is called.
    /// </summary>
    public InAppMessageBuilder AddVersion(int version) => With(() => _message.Version = version);
    public InAppMessageBuilder AddStartDate(DateTime? startDate) => With(() => _message.StartDate = startDate);
    public InAppMessageBuilder AddEndDate(DateTime? endDate) => With(() => _message.EndDate = endDate);

    /// <summary>Begins a new message.</summary>
    public InAppMessageBuilder AddTestInAppMessage(string id, int priority, string placement) =>
        AddInAppMessage(id, priority, placement, null, null, null, InAppMessageType.TRIGGERED, id, null, null, null);

    /// <inheritdoc cref="AddTestInAppMessage"/>
    public InAppMessageBuilder AddInAppMessage(string id, int priority, string placement, string? rules, string? name, Frequency? frequency, InAppMessageType type,
        string? templateId, Dictionary<string, object>? templateProperties, DateTime? startDate, DateTime? endTime) => With(() => _message = new InAppMessage
        {
            Id = id,
            Priority = priority,
            Placements = [placement],
            Rules = rules,
            Name = name ?? "Name: " + id,
            Frequency = frequency,
            Type = type,
            TemplateId = templateId,
            TemplateProperties = templateProperties,
            StartDate = startDate,
            EndDate = endTime,
            Bundle = NoBundle
        });

    /// <summary>Returns the same object each time.</summary>
    public InAppMessage Build() => _message;

    /// <summary>
    /// Runs the change at once, not at Build. The lambdas read _message when they run, so they work
    /// on the newest one.
    /// </summary>
    InAppMessageBuilder With(Action change)
    {
        change();
        return this;
    }
}
