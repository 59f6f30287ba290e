using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.Core.Collections;
using Vantro.Client.Tests.Core;
using Vantro.Client.Tests.Ui;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Map;

/// <summary>Records that come, change and go, and the entities that show them.</summary>
public class MapEntityTests : EngineTest
{
    readonly IVisibleLocationDataSet records;

    public MapEntityTests()
    {
        AuthoredScreen.Make("""
            <Object>
              <Object name="sample" active="false"><SampleEntity lod="-" poi="-" /></Object>
              <RuntimeSystemManager>
                <runtimeSystemList>
                  <sets>
                    <IVisibleLocationDataSet name="records" />
                    <IVisibleLocationDataSet name="updated" />
                    <IVisibleLocationDataSet name="shown" />
                    <IVisibleLocationDataSet name="plain" />
                    <NavigationAbstractEntityRuntimeSet name="plainEntities" />
                    <NavigationAbstractEntityRuntimeSet name="entities" />
                  </sets>
                  <Systems>
                    <SampleDataSystem Total="#records" Updated="#updated" Plain="#plain" />
                    <EntityRemovingSystem rawDataTotalSet="#records" bufferedDataTotalSet="#shown" entitySystem="#system" />
                    <EntitySystem name="system" dataTotalSet="#shown" dataUpdatedSet="#updated" entityTotalSet="#entities" entityPrefab="#sample" />
                    <EntitySystem dataTotalSet="#plain" entityTotalSet="#plainEntities" entityPrefab="#sample" />
                  </Systems>
                </runtimeSystemList>
              </RuntimeSystemManager>
            </Object>
            """);
        records = SampleDataSystem.Current.Total;
        SampleEntity.Told.Clear();
    }

    static IEnumerable<SampleEntity> Shown => Scenes.FindAll<SampleEntity>(includeInactive: false);

    [Fact]
    public void AnEntityStaysUntilItHasSaidGoodbyeAndServesTheNextRecord()
    {
        records.Add(new SampleRecord(7));
        Step();
        var entity = Shown.Single();
        Assert.Equal(["out of the pool", "bound to 7"], SampleEntity.Told);

        records.Remove(records.Items[0]);
        Step();
        Assert.True(entity.IsLeaving);
        Assert.Equal(7, entity.ID);

        entity.CanBeRemoved = true;
        Step();
        Assert.Empty(Shown);

        records.Add(new SampleRecord(8));
        Step();
        Assert.Same(entity, Shown.Single());
        Assert.Equal(8, entity.ID);
    }

    [Fact]
    public void WhatComesBackAsANewRecordWhileItLeavesKeepsItsEntity()
    {
        records.Add(new SampleRecord(7));
        Step();
        var entity = Shown.Single();
        records.Remove(records.Items[0]);
        Step();

        var back = new SampleRecord(7);
        records.Add(back);
        Step(3);
        Assert.Same(entity, Shown.Single());
        Assert.Same(back, entity.Data);

        // The next end is that of the new record.
        entity.CanBeRemoved = true;
        records.Remove(back);
        Step();
        Assert.Empty(Shown);
    }

    [Fact]
    public void ANewRecordOfTheSameThingTakesOverItsEntityAndTheLastOneTakesItAlong()
    {
        var (former, latter) = (new SampleRecord(7), new SampleRecord(7));
        var plain = SampleDataSystem.Current.Plain;
        plain.Add(former);
        Step();
        var entity = Shown.Single();
        plain.Remove(former);
        plain.Add(latter);
        Step();
        Assert.Same(entity, Shown.Single());
        Assert.Same(latter, entity.Data);
        plain.Remove(latter);
        Step();
        Assert.Empty(Shown);
    }

    [Fact]
    public void AnUpdatedRecordIsBoundAgain()
    {
        records.Add(new SampleRecord(7));
        Step();
        SampleEntity.Told.Clear();
        SampleDataSystem.Current.Updated.AddRange([records.Items[0], new SampleRecord(99)]);
        Step();
        Assert.Equal(["bound to 7"], SampleEntity.Told);
    }

    [Fact]
    public void LeavingTheMapLeavesNothingBehind()
    {
        var manager = Scenes.FindAny<RuntimeSystemManager>()!.SceneObject;
        for (var id = 1; id <= 5; id++)
            records.Add(new SampleRecord(id));
        Step();
        Assert.Equal(5, Shown.Count());
        EngineObject.Destroy(manager);
        Step(2);
        Assert.Empty(Scenes.FindAll<SampleEntity>(includeInactive: true));
    }
}

public sealed class SampleRecord(long id) : IVisibleLocationData
{
    public long ID => id;
    public Vector3 GalaxyPosition => default;
    public Vector3 SystemPosition => default;
    public NodeAddress Address => NodeAddress.GalaxyAddress;
    public bool Static => true;
    public bool MinorData => false;
    public Vector3 GetRelativePosition(NodeDepth depth) => default;
    public bool Equals(ILocationData? other) => other != null && other.ID == id;
}

public sealed class SampleEntity : NavigationAbstractEntity<SampleRecord>, IAnimateOnRemoval, INavigationPoolingState
{
    public static readonly List<string> Told = new();

    public override long ID => Data?.ID ?? -1;
    public bool IsLeaving { get; private set; }
    public bool CanBeRemoved { get; set; }

    public override void UpdateShowingEntity()
    {
    }

    public void TriggerRemoveAnimation() => IsLeaving = true;

    public void PoolingStateChanged(bool isActive)
    {
        if (isActive)
            Told.Add("out of the pool");
    }

    protected override void DidBindData() => Told.Add($"bound to {Data.ID}");
}

/// <summary>Holds what the test puts in for one frame.</summary>
public sealed class SampleDataSystem : Client.Core.RuntimeSystem
{
    [Stored] public IVisibleLocationDataSet Total = null!;
    [Stored] public IVisibleLocationDataSet Updated = null!;

    /// <summary>Of what goes without a goodbye.</summary>
    [Stored] public IVisibleLocationDataSet Plain = null!;

    public static SampleDataSystem Current { get; private set; } = null!;

    public override void Initialize() => Current = this;

    public override void LateUpdate()
    {
        Total.ClearTracked();
        Plain.ClearTracked();
        Updated.Clear();
    }
}
