namespace Pebblewick;

partial class UIGameTop
{
    partial class CollectBoard
    {
        enum TileState { Normal, Moving, Leaving, Vanishing }

        /// <summary>A tile in the tray, or on its way there or back.</summary>
        sealed class MovingObject
        {
            static int s_count;

            readonly CollectBoard m_board;
            readonly UIAgileObject m_agileObj;
            TileState m_state;

            /// <summary>The place to which it belongs.</summary>
            int m_aimIndex = -1;

            public MovingObject(CollectBoard board, int color)
            {
                (m_board, Color) = (board, color);
                SceneObject item = TavroView.Create("FlyBlock", board.m_flyBlockBoard);
                Transform = item.Transform;
                m_agileObj = item.GetOrAdd<UIAgileObject>().EnableRepeat();
                item.Find("Icon")!.Get<Image>()!.SetSprite(GameUitil.GetBlockIconStr(color));
            }

            public Transform Transform { get; }
            public int Color { get; }

            /// <summary>The number of the tile. Later ones have higher numbers.</summary>
            public int Number { get; } = ++s_count;

            public bool IsResting => m_state == TileState.Normal;

            /// <summary>It is on its way out, and doesn't belong to the others any more.</summary>
            public bool IsGoing => m_state is TileState.Leaving or TileState.Vanishing;

            public void StandAt(int place)
            {
                m_aimIndex = place;
                (Transform.Position, Transform.LocalScale) = Aim;
            }

            /// <summary>Flies to a place of the tray. A tile that is on its way changes it.</summary>
            public void MoveTo(int place)
            {
                if (place == m_aimIndex || IsGoing)
                    return;
                m_aimIndex = place;
                Fly(TileState.Moving, Aim.Place, Aim.Scale, () =>
                {
                    m_state = TileState.Normal;
                    StandAt(place);   // the tray may have moved meanwhile
                    m_board.CheckVanish(this);
                });
            }

            /// <summary>Flies out of the tray.</summary>
            public void FlyAway(Vector3 to, Action onComplete) => Fly(TileState.Leaving, to, Vector3.One, onComplete);

            void Fly(TileState state, Vector3 to, Vector3 scale, Action onComplete)
            {
                EndFlight();
                m_state = state;
                m_agileObj.MoveFromTo(Transform.Position, to).ScaleFromTo(Transform.LocalScale, scale).OnAllComplete(onComplete).Play("BlockFly");
            }

            public void Vanish(Action onComplete)
            {
                EndFlight();
                m_state = TileState.Vanishing;
                EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_MergeStar")
                    .SetTarget(Transform.Parent!, asChild: true).SetPosition(Transform.Position).SetScale(new(100, 100, 1)).Play();
                m_agileObj.OnAllComplete(onComplete).Play("BlockVanish");
            }

            public void Release()
            {
                EndFlight();
                TavroView.Return(Transform.Object);
            }

            void EndFlight()
            {
                m_agileObj.ClearCompleteCallback();
                m_agileObj.Stop(execComplete: false);
            }

            /// <summary>Where the tile belongs, and how large it is there. The last place is smaller. A tile too many waits over it.</summary>
            (Vector3 Place, Vector3 Scale) Aim
            {
                get
                {
                    RectTransform place = m_board.m_positionTrans[Math.Min(m_aimIndex, m_board.m_positionTrans.Length - 1)];
                    return (place.Position, new(place.Rect.Width / GameUitil.BLOCKWIDTH));
                }
            }
        }
    }
}
