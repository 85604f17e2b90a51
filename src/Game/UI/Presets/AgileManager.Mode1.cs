namespace Pebblewick;

partial class AgileManager
{
    /// <summary>
    /// Something that flies over all screens. Places are those of the world in which they are seen, and are looked up when they are given.
    /// </summary>
    public sealed partial class Mode1Agile(string agileName) : BaseMode(agileName)
    {
        SceneObject? m_carrier, m_obj;
        Transform? m_parent;
        AgileOrder m_order;
        int m_layer;
        string m_image = "";
        Vector2 m_size = new(SpriteRenderer.PixelsPerUnit);

        /// <summary>Takes an object along. It belongs to the flight, which returns it to its pool in the end, or destroys it.</summary>
        public Mode1Agile Object(SceneObject obj)
        {
            if (m_image.Length > 0)
                throw new InvalidOperationException("调用错误!Object和Image为互斥方法!");
            m_obj = obj;
            return this;
        }

        /// <param name="size">100 shows the sprite in its own size, as does 0.</param>
        public Mode1Agile Image(string spriteName, Vector2 size = default)
        {
            if (m_obj != null)
                throw new InvalidOperationException("调用错误!Object和Image为互斥方法!");
            m_image = spriteName;
            if (size != default)
                m_size = size;
            if (m_carrier.Alive())
                ShowImage();
            return this;
        }

        /// <summary>Flies by another preset.</summary>
        public Mode1Agile ChangeAgile(string agile)
        {
            SetPreset(agile);
            return this;
        }

        /// <summary>What flies; null before it does.</summary>
        public Transform? GetTrans() => m_carrier.Alive() ? m_carrier.Transform : null;

        /// <summary>Keeps it above or below all flights of another order.</summary>
        public Mode1Agile Order(AgileOrder order)
        {
            m_order = order;
            return this;
        }

        /// <summary>Where a preset begins that knows its way by itself.</summary>
        public Mode1Agile SetStartPos(Vector3 pos)
        {
            Vector3 start = ToLayer(pos);
            return (Mode1Agile)AskLast(player => player.Transform.Position = start);
        }

        /// <summary>How far from its place the flight begins.</summary>
        public Mode1Agile SetStartLocalPos(Vector3 localpos) => (Mode1Agile)AskLast(player => player.Transform.LocalPosition += localpos);

        /// <summary>The angle at which it begins, in degrees.</summary>
        public Mode1Agile SetStartRotate(Vector3 rotate) => (Mode1Agile)AskLast(player => player.Transform.LocalAngles = rotate);

        /// <summary>100 shows the sprite in its own size.</summary>
        public Mode1Agile SetStartScale(Vector3 scale) => (Mode1Agile)AskLast(player => player.Transform.LocalScale = scale);

        public override Mode1Agile MoveTo(Vector2 to)
        {
            Vector3 place = ToLayer(new(to, 0));
            return (Mode1Agile)Ask(player => player.ThenMoveTo(place));
        }

        public override Mode1Agile MoveFromTo(Vector3 from, Vector3 to) => (Mode1Agile)SetPath(ToLayer(from), ToLayer(to), nameof(MoveFromTo));

        public override Mode1Agile ThenMoveTo(Vector3 to) => (Mode1Agile)GoOnTo(ToLayer(to), nameof(MoveFromTo), nameof(ThenMoveTo));

        public override Mode1Agile RotateToPosition(Vector3 targetPos, Vector3 startRotateOffSet = default) =>
            (Mode1Agile)base.RotateToPosition(ToLayer(targetPos), startRotateOffSet);

        public override Mode1Agile Depth(int depth)
        {
            Ask(player => player.Object.GetOrAdd<SortingGroup>().Order = depth);
            return (Mode1Agile)base.Depth(depth);
        }

        /// <summary>Sets the order of drawing, and flies below another object on the way.</summary>
        public Mode1Agile Depth(Transform parent, int depth)
        {
            m_parent = parent;
            return Depth(depth);
        }

        /// <summary>An object that was given before is out of sight until then.</summary>
        public override Mode1Agile Delay(float dely)
        {
            if (dely > 0)
                m_obj?.SetActive(false);
            return (Mode1Agile)base.Delay(dely);
        }

        private protected override UIAgileObject? GetAgile()
        {
            if (m_carrier.Alive())
                return m_carrier.Get<UIAgileObject>();
            if (m_obj is { Destroyed: true } || s_panel?.Find(m_obj == null ? "AgileSprite" : "AgileObject") is not { } template)
                return null;
            m_carrier = template.Copy();
            m_carrier.GetOrAdd<SortingGroup>().Order = GetDefaultAgileOrder(m_order);
            ShowImage();
            if (m_obj != null)
                TakeAlong(m_obj);
            if (m_parent.Alive())
                m_carrier.Transform.SetParent(m_parent);
            if (m_carriedBy?.m_carrier is { } carrier)
                TravelOn(carrier);
            PlayMerges();
            return m_carrier.GetOrAdd<UIAgileObject>();
        }

        void ShowImage()
        {
            m_carrier!.Transform.LocalScale = new(m_size, 1);
            if (m_image.Length > 0)
                m_carrier.Find<SpriteRenderer>()?.SetSprite(m_image);
        }

        void TakeAlong(SceneObject item)
        {
            m_layer = item.Layer;
            item.SetLayerDeep(m_carrier!.Layer);
            Transform transform = item.Transform;
            transform.SetParent(m_carrier.Transform, keepWorld: false);
            (transform.LocalPosition, transform.LocalAngles, transform.LocalScale) = (default, default, Vector3.One);
            if (transform is RectTransform)
                m_carrier.Transform.LocalScale = Vector3.One;
            item.SetActive(true);
        }

        private protected override void Release()
        {
            EndMerges();
            if (m_obj is { Destroyed: false })
            {
                m_obj.Transform.SetParent(null, keepWorld: false);
                m_obj.SetLayerDeep(m_layer);
                SceneObjectPool.Current.BackToPool(m_obj, SceneObjectPool.BackPoolMode.HideReset);
            }
            m_carrier?.Destroy();
        }

        /// <summary>Takes a place in the world of any screen to the one on the layer of the flights that is seen at the same point.</summary>
        static Vector3 ToLayer(Vector3 world) =>
            agileCamera == null || WorkingCamera(world) is not { } camera ? world : agileCamera.ScreenToWorld(camera.WorldToScreen(world));

        /// <summary>The first marked camera that sees the place, else the first of all.</summary>
        static Camera? WorkingCamera(Vector3 world)
        {
            foreach (Camera camera in Camera.All)
            {
                Vector3 point = camera.WorldToViewport(world);
                if (point.X is >= 0 and <= 1 && point.Y is >= 0 and <= 1 && camera.Object.Get<AgileWorkingCamera>() != null)
                    return camera;
            }
            return Camera.All.Count > 0 ? Camera.All[0] : null;
        }
    }
}
