/*
 * Draws one picture from a draw list. Draw clears the target, lets the BatchPlan regroup the
 * quads, uploads the regrouped corners and then issues an indexed call for each batch whose
 * texture is found. The plan must be made before the upload, since the batches point into its
 * corner array. The vertex and index buffers are kept between pictures and replaced only when they
 * are too small.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Mofeng.Engine.Draw;

namespace Mofeng.Desktop.Drawing;

/// <summary>Sends a draw list to the graphics card: one buffer of corners a frame, one call for each batch of quads.</summary>
internal sealed class QuadDrawer(GraphicsDevice device, TextureShelf textures) : IDisposable
{
    /// <summary>
    /// 20 bytes a corner: position 8, colour 4, texture place 8. It must match the memory layout of
    /// Vertex, which is copied as it is.
    /// </summary>
    private static readonly VertexDeclaration Corner = new(20,
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    /// <summary>The colour of the bars beside the canvas in a window that is not 16:9; the same as the ink of page headers.</summary>
    private static readonly Color Bars = new(26, 22, 18);

    private static readonly RasterizerState Clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    private readonly SpriteEffect _effect = new(device);
    private readonly BatchPlan _plan = new(textures.IsOpaque);
    private DynamicVertexBuffer? _corners;
    private IndexBuffer? _indices;

    /// <summary>Drawing calls of the latest picture.</summary>
    public int Calls => _plan.Batches.Length;

    public void Draw(DrawList list)
    {
        device.Clear(Bars);
        if (list.QuadCount == 0)
            return;
        _plan.Make(list);
        Upload(list.QuadCount);
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = Clipped;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        // Applied once for all batches, since only blending, texture and clip change between them.
        _effect.CurrentTechnique.Passes[0].Apply();
        foreach (ref readonly var batch in _plan.Batches)
        {
            if (textures[batch.Texture] is not { } texture)
                continue;
            var clip = batch.Clip;
            device.BlendState = batch.IsOpaque ? BlendState.Opaque : BlendState.AlphaBlend;
            device.Textures[0] = texture;
            device.ScissorRectangle = new Rectangle(clip.X, clip.Y, clip.Width, clip.Height);
            // The indices already count from the buffer's start, so the base vertex is 0. With
            // FirstQuad 3 and QuadCount 2, it reads from index 18 and draws 4 triangles.
            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, batch.FirstQuad * 6, batch.QuadCount * 2);
        }
    }

    public void Dispose()
    {
        _corners?.Dispose();
        _indices?.Dispose();
        _effect.Dispose();
    }

    private void Upload(int quads)
    {
        if (_corners is null || _corners.VertexCount < quads * 4)
        {
            _corners?.Dispose();
            _indices?.Dispose();
            // For 1500 quads this gives 2048, so 8192 corners and 12288 indices.
            var room = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(1024, quads));
            _corners = new DynamicVertexBuffer(device, Corner, room * 4, BufferUsage.WriteOnly);
            _indices = new IndexBuffer(device, IndexElementSize.ThirtyTwoBits, room * 6, BufferUsage.WriteOnly);
            _indices.SetData(TwoTrianglesEach(room));
        }

        // Quads that the plan left out are still counted here; no batch refers to the surplus at
        // the end. Discard spares waiting for a picture still being drawn.
        _corners.SetData(_plan.Corners, 0, quads * 4, SetDataOptions.Discard);
        device.SetVertexBuffer(_corners);
        device.Indices = _indices;
    }

    private static int[] TwoTrianglesEach(int quads)
    {
        var indices = new int[quads * 6];
        for (var quad = 0; quad < quads; quad++)
        {
            // Quad 2 has corners 8 to 11 and writes 8, 9, 10 and 8, 10, 11 from index 12.
            int first = quad * 4, at = quad * 6;
            (indices[at], indices[at + 1], indices[at + 2]) = (first, first + 1, first + 2);
            (indices[at + 3], indices[at + 4], indices[at + 5]) = (first, first + 2, first + 3);
        }

        return indices;
    }
}
