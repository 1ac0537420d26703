/*
 * Closes the map gate by a shown page or by a condition with an owner, and reads MapGate.IsOpen
 * and MapGate.Why after each change. The gate is static, so each test ends with its element
 * destroyed and the gate open again.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using StageElement = Mofeng.Engine.Core.Element;

namespace Mofeng.Tests.Client.Map;

[Collection(GameCollection.Name)]
public sealed class MapGateTests
{
    private readonly Stage _stage = new(new SilentHost());

    [Fact]
    public void A_page_keeps_the_gate_closed_while_it_is_seen_and_not_longer()
    {
        var scene = new StageElement("Scene", _stage.Canvas);
        var page = new StageElement("Page", scene);
        MapGate.CloseWhileShown(page);
        // The second call for the same page must not leave a request behind that outlives the
        // page.
        MapGate.CloseWhileShown(page);
        Assert.Equal("Page", MapGate.Why);
        page.Active = false;
        Assert.True(MapGate.IsOpen);
        page.Active = true;
        Assert.False(MapGate.IsOpen);
        // The page itself stays active here; hiding its parent alone must open the gate.
        scene.Active = false;
        Assert.True(MapGate.IsOpen);
        scene.Active = true;
        page.Destroy();
        Assert.True(MapGate.IsOpen);
    }

    [Fact]
    public void A_request_ends_with_whoever_made_it()
    {
        var owner = new StageElement("Scene", _stage.Canvas).Add<Owner>();
        var isWaiting = true;
        MapGate.CloseWhile(owner, "an answer", () => isWaiting);
        Assert.Equal("an answer", MapGate.Why);
        isWaiting = false;
        Assert.True(MapGate.IsOpen);
        // The condition holds again, so only the end of the owner can open the gate.
        isWaiting = true;
        owner.Element.Destroy();
        Assert.True(MapGate.IsOpen);
    }

    private sealed class Owner : Component;
}
